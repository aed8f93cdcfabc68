// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

import {SandboxErc721} from "./SandboxErc721.sol";

/// Claims to support every interface, and that every address owns all of its NFTs.
contract SandboxErc721Liar is SandboxErc721 {
    function supportsInterface(bytes4) external pure override returns (bool) {
        return true;
    }

    function balanceOf(address) public pure override returns (uint256) {
        return type(uint256).max;
    }

    function tokenOfOwnerByIndex(address, uint256 index) external pure returns (uint256) {
        return index;
    }
}
