/*
 * Checks how a setting gets its value, from the table first and then from overrides that outlive a
 * run. The first test reads a ConfigurationCollection directly, by test group and with a default.
 * The second goes through ConfigurationManager in three successive frameworks on one device
 * folder: the first sets an override, the next reads and clears it, and the last starts with a
 * broken store.
 */
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Core;

public sealed class ConfigurationManagerTests
{
    private const string Energy = "Energy.Base.Max.Value";

    [Fact]
    public void A_group_without_a_value_of_its_own_plays_with_that_of_group_A()
    {
        using var project = TestProject.Start();
        var logger = RecordingLogger.Add();
        var settings = JsonSupport.LoadFromString<ConfigurationCollection>(
            """{"Settings":[{"Name":"Energy","A":"5","B":"7","C":"","D":"many"},{"Name":"Price","A":"1,250.5"}]}""");

        // B has its own 7. C is empty and group 9 has no column, so both fall back to A's 5. D's
        // "many" is no number, which gives the caller's default 3 and one logged error instead of
        // A's value.
        Assert.Equal(
            [5, 7, 5, 3, 5],
            new[] { TestGroup.A, TestGroup.B, TestGroup.C, TestGroup.D, (TestGroup)9 }.Select(group =>
                settings.GetIntConfiguration("Energy", group, 3)));
        Assert.Single(logger.Dev("ConfigurationEntity parse error!"));
        // B has no price, so A's is used, and its comma is read as a thousands separator.
        Assert.Equal(1250.5f, settings.GetFloatConfiguration("Price", TestGroup.B, 0));

        // Whoever asks first for a value that nobody set decides for all.
        Assert.True(settings.GetBoolConfiguration("Snow", TestGroup.A, true));
        Assert.True(settings.GetBoolConfiguration("Snow", TestGroup.A, false));
        // The remembered default doesn't make the key count as present.
        Assert.False(settings.HasKey("Snow"));
    }

    [Fact]
    public void An_override_lasts_until_it_is_cleared()
    {
        using var folder = new DeviceFolder();
        using (var framework = new StartedFramework(folder.Path).UntilReady())
        {
            var settings = framework.Get<ConfigurationManager>();
            settings.SetOverrideConfiguration(Energy, "90");
            settings.SetOverrideConfiguration(Energy, "99");
        }
        using (var framework = new StartedFramework(folder.Path).UntilReady())
        {
            var settings = framework.Get<ConfigurationManager>();
            Assert.Equal(99, settings.GetIntConfiguration(Energy, 1));
            settings.SetOverrideConfiguration("Snow", "true");
            Assert.Equal((true, false), (settings.GetBoolConfiguration("Snow", false), settings.GetBoolConfiguration("Hail", false)));
            // GetDefaultConfiguration looks past the override, which is still 99 at this point.
            AssertIsOwn(settings.GetDefaultConfiguration(Energy, ""));

            settings.ClearOverrideConfiguration(Energy);
            AssertIsOwn(settings.GetStringConfiguration(Energy, ""));
            // Overrides that can't be parsed must neither stop the next start nor hide the table's
            // own value.
            Preferences.Set("Vel.Configuration.OverrideCollection", "{broken");
        }
        using (var framework = new StartedFramework(folder.Path).UntilReady())
            AssertIsOwn(framework.Get<ConfigurationManager>().GetStringConfiguration(Energy, ""));
    }

    // Which one depends on the player's group.
    private static void AssertIsOwn(string value) => Assert.Contains(value, new[] { "5", "7", "many" });
}
