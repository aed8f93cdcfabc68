// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

import {SandboxErc20} from "./SandboxErc20.sol";

/// Like some old tokens: it has no permits, and an allowance must be reset to 0 before it can change.
contract SandboxOldErc20 is SandboxErc20 {
    function approve(address spender, uint256 value) external override returns (bool) {
        require(value == 0 || allowance[msg.sender][spender] == 0, "ERC20: reset the allowance first");
        _approve(msg.sender, spender, value);
        return true;
    }

    function nonces(address) external pure override returns (uint256) {
        revert();
    }

    function DOMAIN_SEPARATOR() public pure override returns (bytes32) {
        revert();
    }

    function permit(address, address, uint256, uint256, uint8, bytes32, bytes32) external pure override {
        revert();
    }
}
