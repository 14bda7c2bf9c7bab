using System.IO.Compression;
using System.Runtime.CompilerServices;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support.LongPlay;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Start;

/// <summary>
/// Players have saves. The folder "Saves" keeps one of each version that they got: what the game left on the disk, and what its
/// backend did, after some minutes of play.
/// </summary>
public sealed class OldSaveTests
{
    private const int Coin = 1;
    private const int Gem = 2;
    private const int Wood = 30;

    [Theory]
    [InlineData("first-evening", 350, 35, 9, 12)]
    [InlineData("goat-at-the-gate", 133, 64, 9, 2011)] // the quest before it has asked for less since then
    [InlineData("busy-harbour", 3086, 134, 11, 2036)]
    public void A_game_of_an_earlier_version_goes_on(string save, int coins, int gems, int wood, int quest)
    {
        using var device = new DeviceFolder();
        ZipFile.ExtractToDirectory(FileOf(save), device.Path);
        using var game = TestGame.Start(options => (options.Save, options.Later) = (Path.Combine(device.Path, "player"), 3600));
        Assert.Equal((coins, gems, wood), (game.Count(2, Coin), game.Count(2, Gem), game.Count(Wood)));
        Assert.Contains(quest, game.Get<IStoryQuestManager>().GetActiveQuests().Select(model => model.QuestInfo.QuestId));

        var player = new PatientPlayer(game);
        player.Play(900);
        Assert.Empty(game.Errors);
        Assert.True(player.QuestsDone > 0, $"{player.Cleared} items cleared, and the story stands still");
    }

    internal static string FileOf(string save) => Path.Combine(Path.GetDirectoryName(ThisFile())!, "..", "Saves", save + ".zip");

    private static string ThisFile([CallerFilePath] string path = "") => path;
}
