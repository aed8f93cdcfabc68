// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

import {SandboxErc20} from "./SandboxErc20.sol";

/// A fee-on-transfer token: it burns 1 % of each transfer.
contract SandboxTaxedErc20 is SandboxErc20 {
    function _move(address from, address to, uint256 value) internal override {
        uint256 tax = value / 100;
        totalSupply -= tax;
        balanceOf[from] -= tax;
        super._move(from, to, value - tax);
    }
}
