using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>What the machine player has done in a moment.</summary>
public enum Turn
{
    /// <summary>It has learned, read or closed something that came in between.</summary>
    Listened,

    /// <summary>It has got on with a quest, or with the island.</summary>
    Worked,

    /// <summary>There is nothing for it to do just now.</summary>
    Idle,
}

/// <summary>
/// Plays the game and gives itself nothing. It clears, learns and answers by hand; for most of what it does at home it calls the managers.
/// Whoever lets it play decides which quests it follows and how it spends the rest of its time.
/// </summary>
public sealed class MachinePlayer
{
    private const int MostLessonDeeds = 60;

    /// <summary>So often it agrees to whatever window stands before a lesson.</summary>
    private const int MostUnledDeeds = 10;
    private const float SecondsToLook = 1.5f;
    private const int FramesAfterWindow = 30;

    /// <summary>With less it leaves treasures alone, and clears nothing for fun while it waits for what a quest needs.</summary>
    private const int PlentyOfEnergy = 60;

    private readonly PlayerHands _hands;
    private readonly OpenWindows _windows;
    private readonly LessonReader _lessons;
    private int _lessonDeeds;
    private int _unledDeeds;

    public MachinePlayer(PlayerHands hands)
    {
        (_hands, _windows, _lessons) = (hands, new(hands), new(hands));
        (Clearing, Around) = (new(hands), new(hands));
        Household = new(hands, Around, Clearing);
        Trade = new(hands, Around, Household);
        Household.Earn = Trade.Serve;
        Errands = new(hands, Around, Clearing, Household, Trade);
        Quests = () => hands.Get<IStoryQuestManager>().GetActiveQuests();
        Pastime = ClearWhileFresh;
    }

    public ClearingByHand Clearing { get; }
    public Surroundings Around { get; }
    public Household Household { get; }
    public Trade Trade { get; }
    public Errands Errands { get; }

    /// <summary>What it follows, the most urgent first. The story, unless somebody says otherwise.</summary>
    public Func<IEnumerable<IQuestModel>> Quests { get; set; }

    /// <summary>What it does when no quest can be got on with: <see cref="ClearWhileFresh"/>, unless somebody says otherwise.</summary>
    public Func<ValueTask<bool>> Pastime { get; set; }

    /// <summary>It never passes by a chest.</summary>
    public bool LovesChests { get; set; }

    /// <summary>One thing, to its end.</summary>
    public async ValueTask<Turn> DoNextThing()
    {
        if (_hands.Get<ITutorialManager>().IsAnyTutorialActive() && _lessonDeeds++ < MostLessonDeeds)
        {
            await Learn();
            return Turn.Listened;
        }

        _lessonDeeds = 0;
        if (_hands.Get<MapLoadManager>().GetActiveMap() == null || await _windows.CloseOne())
        {
            await _hands.Frames(FramesAfterWindow);
            return Turn.Listened;
        }

        var isBusy = await MakeRoom() || await Household.Stock() || (LovesChests && await Clearing.TryNearest(IsWorthIt));
        (Around.IsWaiting, Around.IsSearching) = (false, false);
        return isBusy || await Errands.TryAny(Quests()) || await Pastime() ? Turn.Worked : Turn.Idle;
    }

    /// <summary>Clears the nearest thing, unless it has to save its energy.</summary>
    public async ValueTask<bool> ClearWhileFresh() =>
        (!Around.IsWaiting || _hands.Count(ExchangeType.Score, ScoreType.Energy) > PlentyOfEnergy) && await Clearing.TryNearest();

    /// <inheritdoc cref="OpenWindows.CloseOne"/>
    public async ValueTask<bool> CloseWindow() => await _windows.CloseOne();

    /// <summary>Fish like what can't be sold, such as eggs.</summary>
    private async ValueTask<bool> MakeRoom()
    {
        if (await Household.MakeRoom()) return true;
        var storage = _hands.Get<IInventoryCapacityController>();
        return storage.IsFull && Around.IsHome && _hands.Get<IFurnaceManager>().FindOpenFishingCabin() is { } cabin
            && await Trade.Fish(cabin.ItemSubType) && !storage.IsFull;
    }

    private async ValueTask Learn()
    {
        await _hands.Seconds(SecondsToLook);
        if (await _lessons.TryFollow()) _unledDeeds = 0;
        // There is only something to read or to see
        else if (!_hands.Get<PopupManager>().IsAnyPopupOpen()) await _hands.Tap(Screen.Size * 0.5f);

        // Gifts have a button of their own. Other windows have come in between, and want to be closed.
        else if (_unledDeeds++ < MostUnledDeeds) await _hands.Press(Key.Enter);
        else await _windows.CloseOne();
    }

    /// <summary>A chest, or, if it is well rested, a treasure that costs more than other things.</summary>
    private bool IsWorthIt(MapItem item) => item.Definition.ItemType is MapItemType.Chest or MapItemType.SpecialChest
        || (_hands.Count(ExchangeType.Score, ScoreType.Energy) > PlentyOfEnergy
            && _hands.Get<MapItemInfoManager>().GetInfo(item.Definition) is { IsTreasure: true });
}
