using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Support.LongPlay;

/// <summary>Spends their days on the island of an event: tells its story to the end, does all small jobs and takes every gift.</summary>
public sealed class IslandGuest
{
    private const int Rest = 60;
    private const int MostRests = 5;
    private const int MostDeeds = 600;
    private const int MostWindows = 40;

    private readonly TestGame _game;
    private readonly MachinePlayer _player;

    /// <param name="game">They are on the island.</param>
    public IslandGuest(TestGame game)
    {
        (_game, _player) = (game, new(new TestHands(game)) { Quests = () => Open });
        _player.Pastime = _player.Clearing.TryNearest;
    }

    /// <summary>Energy that they needed beyond what they had brought.</summary>
    public int Energy { get; private set; }

    /// <summary>What they are stuck with, or empty.</summary>
    public string Trouble { get; private set; } = "";

    /// <summary>Steps of the story first, each as soon as it is open.</summary>
    public void DoEverything()
    {
        var rests = 0;
        for (var deeds = 0; deeds < MostDeeds && Open.Any() && !_game.Errors.Any(); deeds++)
        {
            var turn = _player.DoNextThing().Now();
            if (turn == Turn.Worked) rests = 0;
            if (turn != Turn.Idle) continue;
            if (_player.Clearing.LacksEnergy)
            {
                _game.Get<ExchangeManager>()
                    .ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Energy, Rest), LogConstants.CHEAT_APPLY, 0);
                Energy += Rest;
            }
            else if (rests++ == MostRests) break;
            else _game.Seconds(10);
        }

        Trouble = Open.Any() ? $"{string.Join(',', Open.Select(quest => quest.QuestInfo.QuestId))}: {_player.Errands.Last}" : "";
        for (var windows = 0; _player.CloseWindow().Now(); windows++)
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
        [.. _game.Get<EventQuests>().GetAllQuests().Where(quest => !quest.IsCompleted && quest.State != QuestState.Waiting)
            .OrderBy(quest => !quest.IsEventStoryQuest)];
}
