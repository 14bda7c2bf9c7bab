using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>
/// How a machine player touches the game and lets time go by. Whoever tests the game moves its time themselves; then nothing here waits,
/// and all that is built on it runs through at once.
/// </summary>
public abstract class PlayerHands
{
    private const float SecondsToLook = 2;
    private const float LongestArrival = 3;
    private const float LongestWait = 10;

    public T Get<T>() => Contexts.Of(SceneNames.Main).Resolve<T>();
    public int Count(int resourceItem) => Count(ExchangeType.ResourceItem, resourceItem);
    public int Count(int exchangeType, int subType) => Get<InventoryManager>().GetValue(exchangeType, subType);
    public bool IsShown(string name) => Targets.IsShown(name);

    /// <summary>When <see cref="Do(Action)"/> last did something. What is seen at once answers that.</summary>
    public double DidAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Spares it the buttons that lead there. For deeds that the screen answers at once.</summary>
    public bool Do(Func<bool> deed)
    {
        DidAt = Time.RealNow;
        return deed();
    }

    /// <inheritdoc cref="Do(Func{bool})"/>
    public void Do(Action deed)
    {
        DidAt = Time.RealNow;
        deed();
    }

    /// <summary>It has done something, and looks what becomes of it.</summary>
    public async ValueTask<bool> Worked()
    {
        await Seconds(SecondsToLook);
        return true;
    }

    /// <summary>What bears that name. Fails if something lies over it, but waits for a window that is still on its way.</summary>
    public async ValueTask Tap(string thing)
    {
        await LetWindowsArrive();
        await Tap(Targets.Find(thing));
    }

    /// <summary>The same within something else: windows have buttons of the same name.</summary>
    public async ValueTask TapIn(string whole, string part)
    {
        await LetWindowsArrive();
        await Tap(Targets.Find(part, whole));
    }

    /// <summary>In pixels from the lower left.</summary>
    public async ValueTask Tap(Vector2 place)
    {
        await Touch(place);
        await LetGo();
    }

    /// <summary>The finger goes down and stays there.</summary>
    public abstract ValueTask Touch(Vector2 place);

    /// <summary>Moves the finger evenly on from where it is.</summary>
    public abstract ValueTask SlideTo(Vector2 place, float seconds);

    /// <summary>The finger goes up where it is.</summary>
    public abstract ValueTask LetGo();
    public abstract ValueTask Press(Key key);
    public abstract ValueTask Seconds(float seconds);
    public abstract ValueTask Frames(int count);

    /// <summary>Lets time go by in which it only sits there. A test may hurry.</summary>
    public virtual ValueTask Linger(float seconds) => Seconds(seconds);

    /// <exception cref="TimeoutException">It doesn't become true in time.</exception>
    public async ValueTask Until(Func<bool> condition, string what)
    {
        for (var end = Time.Now + LongestWait; !condition();)
        {
            if (Time.Now > end) throw new TimeoutException($"After {LongestWait} s still not: {what}");
            await Frames(1);
        }
    }

    private async ValueTask LetWindowsArrive()
    {
        for (var end = Time.Now + LongestArrival; Time.Now < end && Scenes.All<InteractionBlocker>().Any(shield => shield.IsEnabled);)
            await Frames(1);
    }
}

/// <summary>Deeds that take time, one after the other.</summary>
public static class Deeds
{
    /// <summary>Tries each until one succeeds. The others are never begun.</summary>
    public static async ValueTask<bool> TryAny<T>(this IEnumerable<T> things, Func<T, ValueTask<bool>> deed)
    {
        foreach (var thing in things)
            if (await deed(thing)) return true;
        return false;
    }
}
