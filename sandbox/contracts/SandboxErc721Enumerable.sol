// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

import {SandboxErc721} from "./SandboxErc721.sol";

/// Can list an owner's NFTs, but only those with IDs below 10,000.
contract SandboxErc721Enumerable is SandboxErc721 {
    function tokenOfOwnerByIndex(address owner, uint256 index) external view virtual returns (uint256) {
        for (uint256 id = 0; id < 10_000; id++) {
            if (_owners[id] != owner) continue;
            if (index == 0) return id;
            index--;
        }
        revert("ERC721Enumerable: no such index");
    }
}
