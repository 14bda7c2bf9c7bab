/*
 * Checks what two pools do with things that are released: SceneObjectPool parks scene objects
 * under a home transform, and WrappedObjectPool keeps plain objects inside a cover. Both are
 * filled beyond their limit and then disposed of, and small counting types show what became of
 * each thing.
 */
using BrindleCove.Framework.Ui.Pools;

namespace BrindleCove.Framework.Tests.Ui;

public sealed class PoolTests : IDisposable
{
    private readonly TestLoop _game = TestLoop.Start();

    public void Dispose() => _game.Dispose();

    private sealed class Coin : Component, IPoolable, ISceneObjectPoolable
    {
        public int Resets { get; private set; }
        public void Reset() => Resets++;
    }

    [Fact]
    public void Things_come_back_from_the_pool_until_it_is_full()
    {
        var (home, map) = (new SceneObject("Home").Transform, new SceneObject("Map").Transform);
        // One coin is made ahead and waits switched off under home; at most two are kept.
        var pool = new SceneObjectPool<Coin>(1, 2, new(new Template<Coin>("Coin", b => b.New<Coin>("Coin")), home));
        Assert.False(home.Children.Single().Object.ActiveSelf);

        Coin[] coins = [pool.Get(map), pool.Get(map), pool.Get(map)];
        Assert.All(coins, coin => Assert.Equal((map, true), (coin.Transform.Parent, coin.Object.ActiveSelf)));

        foreach (var coin in coins) pool.Release(coin);
        // The first two were reset and sent home. The third found the pool full and was destroyed
        // instead, which needs a frame to take effect.
        _game.Frames(1);
        Assert.Equal([1, 1, 0], coins.Select(coin => coin.Resets));
        Assert.Equal([true, true, false], coins.Select(coin => coin.IsAlive()));
        Assert.Equal([home, home], coins[..2].Select(coin => coin.Transform.Parent));

        // The coin released last is handed out first. As it is out again when the pool is disposed
        // of, it survives, while the one at home goes.
        Assert.Same(coins[1], pool.Get(map));
        pool.Dispose();
        _game.Frames(1);
        Assert.Equal([false, true], coins[..2].Select(coin => coin.IsAlive()));
        Assert.Empty(_game.Errors);
    }

    private sealed class Lamp : IDisposable
    {
        public bool IsOut { get; private set; }
        public void Dispose() => IsOut = true;
    }

    private sealed class Lamps : IGenerator<WrappedPoolable<Lamp>>
    {
        public WrappedPoolable<Lamp> Generate() => new(new Lamp());
    }

    [Fact]
    public void What_a_pool_cannot_keep_ends_with_its_cover()
    {
        using var pool = new WrappedObjectPool<WrappedPoolable<Lamp>>(0, 1, new Lamps());
        WrappedPoolable<Lamp>[] lamps = [pool.Get(), pool.Get()];
        // There is room for one lamp, so the second is disposed of on release and the first only
        // with the pool.
        foreach (var lamp in lamps) pool.Release(lamp);
        Assert.Equal([false, true], lamps.Select(lamp => lamp.Value.IsOut));
        pool.Dispose();
        Assert.True(lamps[0].Value.IsOut);
    }
}
