using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Support.LongPlay;

/// <summary>Spends his days on the island of an event: tells its story to the end, does all small jobs and takes every gift.</summary>
public sealed class IslandGuest
{
    private const int Rest = 60;
    private const int MostRests = 5;
    private const int MostDeeds = 600;
    private const int MostWindows = 40;

    private readonly TestGame _game;
    private readonly OpenWindows _windows;
    private readonly ClearingByHand _clearing;
    private readonly Surroundings _around;
    private readonly Household _household;
    private readonly Errands _errands;

    /// <param name="game">He is on the island.</param>
    public IslandGuest(TestGame game)
    {
        var hands = new TestHands(game);
        (_game, _windows, _clearing, _around) = (game, new(hands), new(hands), new(hands));
        _household = new(hands, _around, _clearing);
        _errands = new(hands, _around, _clearing, _household, new(hands, _around, _household));
    }

    /// <summary>Energy that he needed beyond what he had brought.</summary>
    public int Energy { get; private set; }

    /// <summary>What he is stuck with, or empty.</summary>
    public string Trouble { get; private set; } = "";

    /// <summary>Steps of the story first, each as soon as it is open.</summary>
    public void DoEverything()
    {
        var rests = 0;
        for (var deeds = 0; deeds < MostDeeds && Open.Any() && !_game.Errors.Any(); deeds++)
        {
            if (_windows.CloseOne().Now())
            {
                _game.Frames(30);
                continue;
            }

            (_around.IsWaiting, _around.IsSearching) = (false, false);
            if (_household.MakeRoom().Now() || _errands.TryAny(Open).Now() || _clearing.TryNearest().Now()) rests = 0;
            else if (_clearing.LacksEnergy)
            {
                _game.Get<ExchangeManager>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Energy, Rest), LogConstants.CHEAT_APPLY, 0);
                Energy += Rest;
            }
            else if (rests++ == MostRests) break;
            else _game.Seconds(10);
        }

        Trouble = Open.Any() ? $"{string.Join(',', Open.Select(quest => quest.QuestInfo.QuestId))}: {_errands.Last}" : "";
        for (var windows = 0; _windows.CloseOne().Now(); windows++)
        {
            if (windows == MostWindows) throw new TimeoutException("A window doesn't close: " + Situation.Describe());
            _game.Seconds(1);
        }
    }

    /// <summary>In the window of the event.</summary>
    public void TakeEverything()
    {
        _game.Get<MapEventManager>().ShowEventPopup();
        _game.Seconds(2);
        for (var jobs = 0; _game.IsShown("TakeButton"); jobs++)
        {
            if (jobs == MostWindows) throw new TimeoutException("A job can't be taken: " + Situation.Describe());
            _game.TapIn("EventPopup", "TakeButton");
            _game.Seconds(3);
            for (var taps = 0; taps < 8 && _game.IsShown("AnimatedRewardPopup"); taps++)
            {
                _game.Press(Key.Enter);
                _game.Seconds(2);
            }
        }

        _game.Press(Key.Escape);
        _game.Seconds(1);
    }

    private List<EventQuestModel> Open =>
        [.. _game.Get<EventQuests>().All.Where(quest => !quest.IsCompleted && quest.State != QuestState.Waiting).OrderBy(quest => !quest.IsEventStoryQuest)];
}
