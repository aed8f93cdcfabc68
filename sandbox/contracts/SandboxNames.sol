// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

/// The part of a name service that wallets read: the address of a name (EIP-137) and the name that an
/// address claims for itself (EIP-181), both by the name's hash. Anyone may set any record, even a false one.
contract SandboxNames {
    event AddrChanged(bytes32 indexed node, address a);
    event NameChanged(bytes32 indexed node, string name);

    mapping(bytes32 => address) public addr;
    mapping(bytes32 => string) public name;

    function setAddr(bytes32 node, address a) external {
        addr[node] = a;
        emit AddrChanged(node, a);
    }

    function setName(bytes32 node, string calldata name_) external {
        name[node] = name_;
        emit NameChanged(node, name_);
    }
}
