/*
 * Plays a save of an early version into the reset and checks what is kept, what is cleared and
 * what is given. One game fills the records in a device folder and is closed, and a second one
 * starts from the same folder with known default data. Where the reset took place, the popup must
 * name the same amounts that were added to the inventory.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.SoftReset;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.SoftReset;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data;

/// <summary>Saves that are too old to go on with.</summary>
public sealed class SoftResetTests
{
    // A far-advanced player who has paid 10 dollars comes back.
    [Theory]
    [InlineData("0.1.0", 0, true)]
    [InlineData("0.4.12", 65, true)]
    [InlineData("0.4.12", 64, false)]
    [InlineData("0.4.13", 65, false)]
    public void Players_of_the_first_versions_begin_anew_and_get_what_they_are_told(string version, int finishedQuest, bool beginsAnew)
    {
        // The cases mark both limits: with 0.4.12, quest 65 leads to a reset and 64 doesn't, and
        // with 0.4.13 not even 65 does. The version 0.1.0 begins anew with quest 0 as well.
        using var device = new DeviceFolder();
        // The inner block closes the first game before the second opens the same folder, so the
        // changed records must have reached it by then.
        using (var before = new StartedFramework(device.Path).UntilReady())
        {
            Change<WispCommonData>(before, "Common", common => (common.Level, common.Version) = (30, version));
            Change<WispInventoryData>(before, "Inventory", inventory => inventory.Score["1"] = 9);
            Change<WispPaymentData>(before, "Payment", payment => payment.TotalPayment = 10);
            Change<WispStoryQuestsData>(before, "StoryQuests", quests => quests.FinishedQuests.Add(finishedQuest));
            Change<WispWildLifeData>(before, "WildLife", animals => animals.WildLifeIds.Add("Hare_1"));
            Change<WispNaturalElementStateByMapData>(
                before, "NaturalElementStateByMap", weather => weather.NaturalStationaryElementStateByMap["Base"] = new());
            // Four timers with different owners: a reset removes only "b", that of the
            // TimerMapItem, and the other three run on.
            Change<WispTimeEntryData>(before, "TimeEntry", timers =>
            {
                timers.TimeEntryList["a"] = new() { ClientName = "DailyGiftManager" };
                timers.TimeEntryList["b"] = new() { ClientName = "TimerMapItem" };
                timers.TimeEntryList["c"] = new() { ClientName = "BuffManager" };
                timers.TimeEntryList["d"] = new() { ClientName = "ClanPayments" };
            });
            Change<WispDailyGiftData>(before, "DailyGift", gifts => gifts.LastClaimedDay = 4);
            Change<WispSettingsData>(before, "Settings", settings => settings.HasWritten = 1);
        }

        // The reset takes the starting inventory from this default data, so fixed numbers here
        // make the sums below predictable.
        using var after = new StartedFramework(device.Path, content: files => files.Add("resources", new()
        {
            ["OfflineStart/UserDefaultData_Development"] = """{"Inventory":{"sc":{"1":170,"2":30,"3":50,"4":50}}}""",
        })).UntilReady();
        // Payments, the claimed gift day and the settings survive in every case, with or without a
        // reset.
        Assert.Equal((10, 4, 1), (Get<WispPaymentData>(after, "Payment").TotalPayment,
            Get<WispDailyGiftData>(after, "DailyGift").LastClaimedDay, Get<WispSettingsData>(after, "Settings").HasWritten));
        Assert.Equal(beginsAnew ? 1 : 30, Get<WispCommonData>(after, "Common").Level);
        // Keys are sorted because a dictionary promises no order.
        Assert.Equal(beginsAnew ? ["a", "c", "d"] : ["a", "b", "c", "d"],
            Get<WispTimeEntryData>(after, "TimeEntry").TimeEntryList.Keys.Order());
        Assert.Equal(beginsAnew ? 0 : 1, Get<WispStoryQuestsData>(after, "StoryQuests").FinishedQuests.Count);
        Assert.Equal(beginsAnew ? 0 : 1, Get<WispWildLifeData>(after, "WildLife").WildLifeIds.Count);
        Assert.Equal(beginsAnew ? 0 : 1, Get<WispNaturalElementStateByMapData>(after, "NaturalElementStateByMap")
            .NaturalStationaryElementStateByMap.Count);
        Assert.Equal(beginsAnew, Get<WispBadgeData>(after, "Badge").Badges.ContainsKey(SoftDataReset.SOFT_DATA_RESET_BADGE_KEY));
        // Without a reset no gifts were added and there is nothing for the popup to tell.
        if (!beginsAnew) return;

        var score = Get<WispInventoryData>(after, "Inventory").Score;
        // Default plus gift: 170 + 3500 = 3670, 30 + 100 = 130, 50 + 700 = 750, and the fourth
        // stays at 50 without a gift. The old score of 9 isn't carried over, or the first would be
        // 3679.
        Assert.Equal((3670, 130, 750, 50), (score["1"], score["2"], score["3"], score["4"]));
        after.Get<PopupManager>().Show(new PopupData(nameof(SoftDataResetPopup)));
        // Gives the popup time to build its items before they are searched for in the scene.
        after.Game.Seconds(1);
        // These are the gifts alone, without the default amounts, and in the order in which the
        // popup shows them.
        Assert.Equal(
            [("gem", "100"), ("energy", "700"), ("coin", "3500")],
            Scenes.All<SoftDataResetPopupItem>().Select(item => (item.RewardIcon.Sprite!.Name, item.AmountText.Text)));
    }

    private static T Get<T>(StartedFramework game, string keyword) where T : SerializableData =>
        game.Get<DataManager>().GetData<T>(keyword)!;

    /// <summary>
    /// Changes the record in place and then hands it to SetData under the same keyword, so the
    /// change goes through the data manager like one of the game's own.
    /// </summary>
    private static void Change<T>(StartedFramework game, string keyword, Action<T> change) where T : SerializableData
    {
        var record = Get<T>(game, keyword);
        change(record);
        game.Get<DataManager>().SetData(keyword, record);
    }
}
