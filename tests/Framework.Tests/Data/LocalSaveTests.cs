using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data;

public sealed class LocalSaveTests
{
    private const string Common = WispDataConstants.WISPDATA_KEYWORD_COMMON;

    [Fact]
    public void A_player_finds_everything_again()
    {
        using var game = new SavedGame().Start();
        SetLevel(game, 7);
        game.Close();

        game.Start();
        Assert.Equal(7, game.Record<WispCommonData>(Common).Level);
        Assert.Empty(game.Game.Errors);
    }

    private static void SetLevel(SavedGame game, int level)
    {
        var record = game.Record<WispCommonData>(Common);
        record.Level = level;
        game.Data.SetData(Common, record);
    }
}
