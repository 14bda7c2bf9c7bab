using System.Text.Json;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Support;

namespace BrindleCove.Soak.Kills;

/// <summary>
/// What each deed has brought and cost, on the disk. With each of them the player gets a token, so a save tells by their number
/// which deeds it still knows of; those after them never happened.
/// </summary>
internal sealed class DeedBook(string path)
{
    /// <summary>Nothing gives or takes it before the next island opens.</summary>
    private const int Token = 1160;

    /// <summary>How many deeds the save knows of.</summary>
    public static int Count(TestGame game) => game.Count(Token);

    /// <summary>Nothing is written if it didn't work.</summary>
    public void Do(TestGame game, Func<bool> deed)
    {
        var (before, level) = (Books.WealthOf(game), game.Get<LevelManager>().GetLevel());
        if (!deed()) return;
        game.Get<ExchangeManager>().ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, Token, 1), LogConstants.CHEAT_APPLY, 0);
        var levels = Books.LevelGains(game, level, game.Get<LevelManager>().GetLevel());

        // The books know by themselves what levels have brought.
        var gains = Books.WealthOf(game).ToDictionary(
            held => held.Key, held => held.Value - before.GetValueOrDefault(held.Key) - levels.GetValueOrDefault(held.Key));
        File.AppendAllLines(path, [JsonSerializer.Serialize(new Entry(Count(game), gains.Where(gain => gain.Value != 0).ToDictionary()))]);
    }

    public IEnumerable<Dictionary<string, int>> GainsIn(TestGame game) => !File.Exists(path) ? [] : File.ReadLines(path)
        .Select(line => JsonSerializer.Deserialize<Entry>(line)!).GroupBy(entry => entry.Number)
            .Where(entries => entries.Key <= Count(game))
        .Select(entries => entries.Last().Gains);

    private sealed record Entry(int Number, Dictionary<string, int> Gains);
}
