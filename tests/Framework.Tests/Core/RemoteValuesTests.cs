/*
 * Checks how remote values are read, simulated and pinned. FirebaseRemoteConfigWrapper turns
 * stored values into the type that is asked for and falls back on the caller's own when that
 * fails. RemoteConfigSyncManager keeps a value once it has been given out, also over a restart,
 * until the number that belongs to it grows. The pinning test sets values through the simulation
 * and runs two frameworks on one folder.
 */
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Core;

public sealed class RemoteValuesTests
{
    [Fact]
    public void Every_kind_of_value_is_read_and_a_bad_one_gives_the_callers_own()
    {
        using var framework = new StartedFramework(content: content => content.Add("resources", new()
        {
            ["OfflineStart/Firebase_Remote_Configs"] =
                """{"on":true,"off":"False","count":7,"text_count":"8","share":0.25,"name":"cove","list":"[1,2]","event_test_group":"b"}""",
        }));
        var values = framework.Get<FirebaseRemoteConfigWrapper>();
        framework.Game.Frames(1);
        // The wrapper is not ready yet, but it answers with the 7 from the content and not with
        // the caller's 9.
        Assert.Equal((false, 7), (values.IsReady(), values.GetInt("count", 9))); // some ask early
        framework.UntilReady();

        // The text "False" counts as a boolean whatever its case. "cove" does not, so the caller's
        // true comes back.
        Assert.Equal((true, false, true), (values.GetBool("on", false), values.GetBool("off", true), values.GetBool("name", true)));
        Assert.Equal((7, 8L, 9), (values.GetInt("count", 9), values.GetLong("text_count", 9), values.GetInt("none", 9)));
        Assert.Equal((0.25, "0.25", "cove"), (values.GetDouble("share", 1), values.GetString("share", ""), values.GetString("name", null)));
        // The list is stored as JSON inside a text and is parsed a second time here. "cove" can't
        // be parsed so, which gives the caller's empty list.
        Assert.Equal([1, 2], values.GetObject<List<int>>("list", []));
        Assert.Empty(values.GetObject<List<int>>("name", []));
        Assert.Equal(["event_test_group"], values.GetTestGroupKeys());
    }

    [Fact]
    public void What_a_tool_tries_out_ends_with_the_simulation()
    {
        using var framework = new StartedFramework(content: content => content.Add("resources", new()
        {
            ["OfflineStart/Firebase_Remote_Configs"] = """{"count":7}""",
        })).UntilReady();
        var values = framework.Get<FirebaseRemoteConfigWrapper>();

        values.SetSimulationMode(true);
        values.SetSimulationValue("count", 50);
        Assert.Equal(50, values.GetInt("count", 9));

        // Leaving the simulation uncovers the real 7 again; the simulated 50 has not overwritten
        // it.
        values.SetSimulationMode(false);
        Assert.Equal(7, values.GetInt("count", 9));
    }

    [Fact]
    public void A_pinned_value_changes_only_when_its_number_grows()
    {
        using var folder = new DeviceFolder();
        using (var framework = new StartedFramework(folder.Path).UntilReady())
        {
            var (values, pins) = Simulate(framework);
            values.SetSimulationValue("price", "10");
            values.SetSimulationValue("price_test_group", "cheap");
            Assert.Equal("10", pins.GetRemoteConfig("price", "price_index", "1"));
            // Pinned as immutable, which is remembered with the value and matters in the second
            // run.
            Assert.Equal(3, pins.GetRemoteConfig("forever", "price_index", 3, isImmutable: true));
            values.SetSimulationValue("price", "20");
            // The value behind it is 20 by now, but price_index is still 0, so the pinned 10
            // stays.
            Assert.Equal("10", pins.GetRemoteConfig("price", "price_index", "1"));
        }
        using (var framework = new StartedFramework(folder.Path).UntilReady())
        {
            var (values, pins) = Simulate(framework);
            values.SetSimulationValue("price", "20");
            values.SetSimulationValue("price_test_group", "dear");
            // The pin was made as text in the first run and is read as a number in this one. The
            // test group is held in the same way, so a player doesn't move from "cheap" to "dear".
            Assert.Equal(10, pins.GetRemoteConfig("price", "price_index", 1));
            Assert.Equal("cheap", pins.GetTestGroupName("price_test_group", ""));

            // The index grows from 0 to 1, which lets the price be pinned anew at 20. The second
            // call finds the index unchanged, so the callback has run just once.
            values.SetSimulationValue("price_index", 1);
            values.SetSimulationValue("forever", "4");
            var resets = 0;
            Assert.Equal(20, pins.GetRemoteConfig("price", "price_index", 1, resetCallback: () => resets++));
            Assert.Equal(20, pins.GetRemoteConfig("price", "price_index", 1, resetCallback: () => resets++));
            Assert.Equal(1, resets);
            // The index has grown for this one too and its value is now 4, but it was pinned as
            // immutable and stays at 3. Only removing the pin lets the 4 through.
            Assert.Equal(3, pins.GetRemoteConfig("forever", "price_index", 3));

            Assert.True(pins.RemoveConfigData("forever"));
            Assert.Equal(4, pins.GetRemoteConfig("forever", "price_index", 3));
        }
    }

    /// <summary>
    /// Each run has to call this anew before it sets its own values, since it switches the
    /// simulation on and puts price_index back to 0.
    /// </summary>
    private static (FirebaseRemoteConfigWrapper Values, RemoteConfigSyncManager Pins) Simulate(StartedFramework framework)
    {
        var values = framework.Get<FirebaseRemoteConfigWrapper>();
        values.SetSimulationMode(true);
        foreach (var key in new[] { "price_index", "forever", "forever_test_group" })
            values.SetSimulationValue(key, key == "price_index" ? "0" : "");
        return (values, framework.Get<RemoteConfigSyncManager>());
    }
}
