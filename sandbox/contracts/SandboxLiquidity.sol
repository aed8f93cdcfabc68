// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

interface Factory {
    function createPool(address tokenA, address tokenB, uint24 fee) external returns (Pool);
}

interface Pool {
    function initialize(uint160 sqrtPriceX96) external;
    function mint(address owner, int24 lower, int24 upper, uint128 liquidity, bytes calldata data)
        external
        returns (uint256 amount0, uint256 amount1);
}

interface Mintable {
    function mint(address to, uint256 value) external;
}

/// Opens Uniswap v3 pools and owns their liquidity. It mints the tokens for them, as anyone may in the sandbox.
contract SandboxLiquidity {
    function open(
        Factory factory,
        address token0,
        address token1,
        uint24 fee,
        int24 edge,
        uint160 sqrtPriceX96,
        uint128 liquidity
    ) external {
        Pool pool = factory.createPool(token0, token1, fee);
        pool.initialize(sqrtPriceX96);
        pool.mint(address(this), -edge, edge, liquidity, abi.encode(token0, token1));
    }

    /// The pool calls this to collect its tokens.
    function uniswapV3MintCallback(uint256 owed0, uint256 owed1, bytes calldata tokens) external {
        (Mintable token0, Mintable token1) = abi.decode(tokens, (Mintable, Mintable));
        token0.mint(msg.sender, owed0);
        token1.mint(msg.sender, owed1);
    }
}
