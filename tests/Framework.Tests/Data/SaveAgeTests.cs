/*
 * Starts a game on a save file and looks at what it reads there or leaves there. One test takes
 * the sum out of the document and writes the file anew, and the other reads the version that a new
 * save bears. Both store through Save, which must have its answer before the file is looked at.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data;

/// <summary>What later versions read in a save, and what former ones have left out.</summary>
public sealed class SaveAgeTests
{
    private const string Common = WispDataConstants.WISPDATA_KEYWORD_COMMON;

    [Fact]
    public void A_save_from_before_there_were_sums_counts_as_whole()
    {
        using var game = new SavedGame().Start();
        Save(game);
        var document = JsonNode.Parse(game.Document())!.AsObject();
        document.Remove(nameof(PelkoDataModel.Sum));
        document[Common]!["l"] = 9;
        var text = Aes.Encrypt(document.ToJsonString(), InstallationSecrets.Current.Key, InstallationSecrets.Current.Vector);
        // The game ends before the file is replaced, so it can't write over the new text.
        game.Kill();
        File.WriteAllText(game.SaveFile, text);
        // Offline, level 9 can come only from the changed file.
        game.GoOffline();
        game.Start();
        Assert.Equal(9, game.Record<WispCommonData>(Common).Level);
    }

    /// <summary>Else the next version would take it for one of its own, and leave out the patches that it needs.</summary>
    [Fact]
    public void A_new_save_says_of_which_version_it_is()
    {
        using var game = new SavedGame();
        game.User.PelkoStatus = PelkoStatus.Offline;
        game.Start();
        Save(game);
        Assert.Equal(game.Updater.InstalledVersion.ToString(), SaveJson.Read<PelkoDataModel>(game.Document()).Common.Version);
    }

    /// <summary>
    /// The answer is null until the callback comes, so the wait ends on a failure too, and the
    /// assertion then reports it.
    /// </summary>
    private static void Save(SavedGame game)
    {
        bool? answer = null;
        game.Data.SetData(Common, game.Record<WispCommonData>(Common));
        game.Data.SyncData(false, isStored => answer = isStored);
        game.Game.RunUntil(() => answer != null);
        Assert.True(answer);
    }
}
