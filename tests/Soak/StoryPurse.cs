using System.IO.Compression;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;
using BrindleCove.Support.Saves;

namespace BrindleCove.Soak;

/// <summary>
/// Plays the story as a quick hand does who skips no chest, and tells of each quest how long it took, what was cleared for it, and what
/// the player has after it, to lay beside the table of "ContentTools -- purse". What they find no way to do is done for them after a while,
/// and named.
/// </summary>
internal static class StoryPurse
{
    private const double TellSeconds = 120;
    private const double SlowSeconds = 8 * 60;
    private const double LongestWaitSeconds = 8 * 60;

    /// <summary>Nobody stays with one quest for so long: they are stuck in something that no help reaches.</summary>
    private const double StuckSeconds = 45 * 60;

    /// <summary>Longer than anybody has played on a kept save: else what was growing there would be ripe only after that time.</summary>
    private const double SecondsAway = 6 * 3600;

    /// <param name="minutes">How long they play at most.</param>
    /// <param name="seed">Plays the same way again.</param>
    /// <param name="save">A file that <see cref="KeptSave"/> has made, to go on from there. None: from the beginning.</param>
    public static bool Run(int minutes, int seed, string? save)
    {
        var ledger = new Ledger();
        using var device = new DeviceFolder();
        if (save != null) ZipFile.ExtractToDirectory(save, device.Path);
        using var game = TestGame.Start(start =>
        {
            (start.Seed, start.Ledger) = (seed, ledger);
            if (save != null) (start.Save, start.Later) = (Path.Combine(device.Path, "player"), SecondsAway);
        });
        var (player, start, waited) = (new PatientPlayer(game) { IsHuman = true }, Time.RealNow, 0.0);
        var (lastQuest, touches, shops) = (start, 0, new Temptations(game));
        var seen = new HashSet<string>(StringComparer.Ordinal);
        game.Get<SignalBus>().Subscribe<MapItemRemoveProcessEndedSignal>(() => touches++);
        game.Get<SignalBus>().Subscribe<StoryQuestFinishedSignal>(Tell);
        Console.WriteLine(
            "quest  after (its own)  touches  level  energy  coins  wood/fibre/stone  goods  kinds of task | what coins could buy");
        while (!player.IsDone && !game.Errors.Any() && Time.RealNow - start < minutes * 60 && Time.RealNow - lastQuest < StuckSeconds)
        {
            player.Play(TellSeconds);
            foreach (var button in Scenes.All<DockButton>()
                .Where(button => button is { IsOn: true, Look.IsLocked: false } && seen.Add(button.GetType().Name)))
                Console.WriteLine(
                    $"      {(Time.RealNow - start) / 60,6:0} min  level {game.Get<LevelManager>().GetLevel()}, new at the edge of the screen: {button.GetType().Name}");
            if (Time.RealNow > lastQuest + SlowSeconds)
                Console.WriteLine(
                    $"      {(Time.RealNow - start) / 60,6:0} min  {player.Errand}, {game.Count(ExchangeType.Score, ScoreType.Energy)} energy");
        }

        Console.WriteLine($"Still open: {string.Join(' ', game.Get<IStoryQuestManager>().GetActiveQuestsIds())}");
        Console.WriteLine($"Longest time without anything to do: {player.LongestWait / 60:0.0} min");
        foreach (var line in ledger.Describe(DiffConstants.Coin, DiffConstants.Gem, DiffConstants.Energy, DiffConstants.Experience))
            Console.WriteLine(line);
        List<string> faults = [.. game.Errors.Distinct(), .. ledger.TakeGaps(game),
            .. player.HelpedWith.Select(quest => $"He was helped with quest {quest}")];
        if (player.LongestWait > LongestWaitSeconds) faults.Add("He had nothing to do for too long");
        faults.ForEach(Console.WriteLine);
        return faults.Count == 0;

        void Tell(StoryQuestFinishedSignal signal)
        {
            var quest = signal.StoryQuestModel.QuestInfo.QuestId;
            var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
            var offers = shops.All().Where(offer => offer.Coins <= coins).Select(offer => $"{offer.Thing} {offer.Coins}").Distinct();
            Console.WriteLine(
                $"{quest,5} {(Time.RealNow - start) / 60,6:0} ({(Time.RealNow - lastQuest) / 60,4:0.0}) min {touches,3} touches  level {game.Get<LevelManager>().GetLevel(),2}"
                + $"  {game.Count(ExchangeType.Score, ScoreType.Energy),4} energy {coins,6} coins  {game.Count(30)}/{game.Count(1100)}/{game.Count(10)}"
                + $"  {game.Get<IInventoryCapacityController>().FilledCapacity,3} goods  {string.Join('+', signal.StoryQuestModel.QuestInfo.Tasks.Select(task => task.Type))}"
                + $" | {string.Join(", ", offers)}  waited {(player.Waited - waited) / 60:0} min"
                + (player.HelpedWith.Contains(quest) ? $"  (helped: {player.Troubles[^1]})" : ""));
            touches = 0;
            (waited, lastQuest) = (player.Waited, Time.RealNow);
        }
    }
}
