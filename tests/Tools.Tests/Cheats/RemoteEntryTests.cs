using BrindleCove.Tools.Cheats.Entries.Program;

namespace BrindleCove.Tools.Tests.Cheats;

/// <summary>What makers see of the services outside.</summary>
public sealed class RemoteEntryTests
{
    [Fact]
    public void Found_settings_come_first_once_the_game_has_gone_on_for_a_moment()
    {
        using var game = Start();
        var settings = game.Cheat<CheatUserSettings>();
        Time.Scale = 0;
        ((CheatArgumentString)settings.ArgumentDictionary.GetAt(0).Value).OnInputChangeCallback!("rewardedadsen");
        game.Seconds(2);
        Assert.IsType<CheatArgumentSeperator>(settings.ArgumentDictionary.GetAt(1).Value);
        Time.Scale = 1;
        game.Seconds(1);
        Assert.Equal("RewardedAdsEnabled", settings.ArgumentDictionary.GetAt(1).Value.Key);
    }

    private static TestGame Start() => TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
}
