// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

interface IErc721Receiver {
    function onERC721Received(address operator, address from, uint256 id, bytes calldata data)
        external
        returns (bytes4);
}

/// An ERC-721 whose code is put at a chosen address, so `setUp` stands in for the constructor. Anyone may mint.
contract SandboxErc721 {
    event Transfer(address indexed from, address indexed to, uint256 indexed tokenId);
    event Approval(address indexed owner, address indexed approved, uint256 indexed tokenId);
    event ApprovalForAll(address indexed owner, address indexed operator, bool approved);

    string public name;
    string public symbol;
    string private _baseUri;
    mapping(uint256 => address) internal _owners;
    mapping(uint256 => address) private _approved;
    mapping(address => uint256) internal _balances;
    mapping(address => mapping(address => bool)) public isApprovedForAll;

    function setUp(string calldata name_, string calldata symbol_, string calldata baseUri) external {
        require(bytes(name).length == 0, "already set up");
        name = name_;
        symbol = symbol_;
        _baseUri = baseUri;
    }

    function mint(address to, uint256 tokenId) external {
        require(_owners[tokenId] == address(0), "ERC721: already minted");
        _owners[tokenId] = to;
        _balances[to]++;
        emit Transfer(address(0), to, tokenId);
    }

    function supportsInterface(bytes4 id) external pure virtual returns (bool) {
        // ERC-165, ERC-721 and its metadata extension.
        return id == 0x01ffc9a7 || id == 0x80ac58cd || id == 0x5b5e139f;
    }

    function balanceOf(address owner) public view virtual returns (uint256) {
        require(owner != address(0), "ERC721: zero address has no balance");
        return _balances[owner];
    }

    function ownerOf(uint256 tokenId) public view returns (address owner) {
        owner = _owners[tokenId];
        require(owner != address(0), "ERC721: unknown token");
    }

    function tokenURI(uint256 tokenId) external view returns (string memory) {
        ownerOf(tokenId);
        return string.concat(_baseUri, _toDecimal(tokenId));
    }

    function getApproved(uint256 tokenId) external view returns (address) {
        ownerOf(tokenId);
        return _approved[tokenId];
    }

    function approve(address to, uint256 tokenId) external {
        address owner = ownerOf(tokenId);
        require(msg.sender == owner || isApprovedForAll[owner][msg.sender], "ERC721: not allowed");
        _approved[tokenId] = to;
        emit Approval(owner, to, tokenId);
    }

    function setApprovalForAll(address operator, bool approved) external {
        isApprovedForAll[msg.sender][operator] = approved;
        emit ApprovalForAll(msg.sender, operator, approved);
    }

    function transferFrom(address from, address to, uint256 tokenId) public {
        address owner = ownerOf(tokenId);
        require(owner == from, "ERC721: not the owner");
        require(to != address(0), "ERC721: transfer to the zero address");
        require(
            msg.sender == owner || isApprovedForAll[owner][msg.sender]
                || _approved[tokenId] == msg.sender,
            "ERC721: not allowed"
        );
        delete _approved[tokenId];
        _balances[from]--;
        _balances[to]++;
        _owners[tokenId] = to;
        emit Transfer(from, to, tokenId);
    }

    function safeTransferFrom(address from, address to, uint256 tokenId) external {
        safeTransferFrom(from, to, tokenId, "");
    }

    function safeTransferFrom(address from, address to, uint256 tokenId, bytes memory data) public {
        transferFrom(from, to, tokenId);
        if (to.code.length == 0) return;
        bytes4 answer = IErc721Receiver(to).onERC721Received(msg.sender, from, tokenId, data);
        require(answer == IErc721Receiver.onERC721Received.selector, "ERC721: refused by the receiver");
    }

    function _toDecimal(uint256 value) private pure returns (string memory) {
        if (value == 0) return "0";
        bytes memory text;
        for (; value != 0; value /= 10) {
            text = abi.encodePacked(bytes1(uint8(48 + value % 10)), text);
        }
        return string(text);
    }
}
