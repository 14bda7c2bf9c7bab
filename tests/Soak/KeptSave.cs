using System.IO.Compression;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak;

/// <summary>
/// Plays the story from its beginning and packs what the game has left on the disk, for the test that goes on from old saves.
/// </summary>
internal static class KeptSave
{
    private const int Coin = 1;
    private const int Gem = 2;
    private const int Wood = 30;

    public static bool Make(string file, int minutes)
    {
        var folder = Directory.CreateTempSubdirectory("cove-kept-").FullName;
        try
        {
            using (var game = TestGame.Start(start => start.Save = Path.Combine(folder, "player")))
            {
                new PatientPlayer(game).Play(minutes * 60);
                game.CloseFor(1);
                var quests = string.Join(' ', game.Get<IStoryQuestManager>().GetActiveQuests().Select(quest => quest.QuestInfo.QuestId));
                Console.WriteLine($"Coins {game.Count(2, Coin)}, gems {game.Count(2, Gem)}, wood {game.Count(Wood)}, quests {quests}");
                foreach (var error in game.Errors) Console.WriteLine("  " + error);
                if (game.Errors.Any()) return false;
            }

            File.Delete(Path.Combine(folder, "player", "buffer_file")); // only keeps room free
            if (Directory.Exists(Path.Combine(folder, "player", "logs")))
                Directory.Delete(Path.Combine(folder, "player", "logs"), recursive: true);
            File.Delete(file);
            ZipFile.CreateFromDirectory(folder, file);
            return true;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
