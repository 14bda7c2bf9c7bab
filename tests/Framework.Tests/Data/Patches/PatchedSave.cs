/*
 * Runs a VersionUpdater in a headless game over one version step of an in-memory save. The
 * constructor starts the project with patch tables as content. Each Run then fills a save with
 * default records, lays the given ones over them, puts the save's version just under the patch and
 * the installed version on it, and ticks the game until a callback answers.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Patches;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data.Patches;

/// <summary>Lets single patches loose on small saves.</summary>
public sealed class PatchedSave : IDisposable
{
    /// <summary>
    /// The two 1_4_5 tables hold the same ids with levels moved both ways: 11 falls from 2 to 1, 12
    /// rises from 6 to 9.
    /// </summary>
    private readonly TestContent _content = new TestContent().Add("resources", new()
    {
        ["VersionPatch/VersionPatch_0_41_7"] = """{"Bridge":3,"MirrorStone_01":2,"Totem":1}""",
        ["VersionPatch/VersionPatch_0_44_9"] = """["Farm_Bed_-1_4","Farm_Bed_-1_5"]""",
        ["VersionPatch/VersionPatch_0_56_3"] = """
            {"MapSideQuests":[{"MapIndex":"Base","MapSideQuestInfos":[{"QuestId":1,"Tasks":[{"TaskId":1,"Target":5},{"TaskId":2,"Target":1}]},{"QuestId":2,"Tasks":[{"TaskId":1,"Target":3}]}]}]}
            """,
        ["VersionPatch/VersionPatch_1_4_5"] = """{"ProductionBuildings":[{"Id":11,"UnlockLevel":2},{"Id":12,"UnlockLevel":6},{"Id":13,"UnlockLevel":6},{"Id":14,"UnlockLevel":8}]}""",
        ["VersionPatch/VersionPatch_1_4_5_NEW"] = """{"ProductionBuildings":[{"Id":11,"UnlockLevel":1},{"Id":12,"UnlockLevel":9},{"Id":13,"UnlockLevel":20},{"Id":14,"UnlockLevel":5}]}""",
    });

    /// <summary>
    /// Kept here and bound as an instance, so Run can set InstalledVersion on the object the
    /// container holds.
    /// </summary>
    private readonly FakeUpdaterSettings _settings = new();
    private readonly TestProject _project;

    public PatchedSave()
    {
        _project = TestProject.Start(
            container =>
            {
                container.Bind<IUserManager>().AsInstance(new FakeUser());
                container.Bind<IVersionUpdaterSettings>().AsInstance(_settings);
                container.BindSelfAndInterfaces<VersionUpdater>().AsComponent().Eager();
                _settings.Fill(container);
            },
            new HeadlessOptions { ContentFolder = _content.Folder });
        Preferences.Set("WispAppUserID", "me");
    }

    /// <summary>The whole save after that patch alone, or none if it has failed.</summary>
    public IReadOnlyDictionary<string, SerializableData>? Run(Version patch, IEnumerable<SerializableData> before)
    {
        var save = WispDataConstants.typeDict.ToDictionary(type => type.Key, type => SerializableData.Create(type.Value));
        // Two records of one type share a keyword, so the later one wins.
        foreach (var record in before) save[KeywordOf(record)] = record.Clone();
        ((WispCommonData)save["Common"]).Version = JustBefore(patch).ToString();
        _settings.InstalledVersion = patch;

        // Null until a callback has answered, which ends the wait below.
        bool? isPatched = null;
        _project.Get<VersionUpdater>().StartVersionControl("local", save, changed =>
        {
            foreach (var (keyword, record) in changed!) save[keyword] = record;
            isPatched = true;
        }, () => isPatched = false);
        _project.Game.RunUntil(() => isPatched != null);
        return isPatched == true ? save : null;
    }

    /// <summary>
    /// Cuts four letters off both ends, so WispInventoryData gives Inventory; the result must match
    /// a key of typeDict.
    /// </summary>
    public static string KeywordOf(SerializableData record) => record.GetType().Name["Wisp".Length..^"Data".Length];

    public static string Write(SerializableData record)
    {
        record.Serialize();
        return JsonSupport.Serialize(record, indented: true);
    }

    public void Dispose()
    {
        // The project goes first, as it was started on the content folder.
        _project.Dispose();
        _content.Dispose();
    }

    /// <summary>
    /// 0.41.7 gives 0.41.6 and 1.4.0 gives 1.3.999. With build 0 the minor must be at least 1,
    /// since Version takes no negative part.
    /// </summary>
    private static Version JustBefore(Version version) =>
        version.Build > 0 ? new(version.Major, version.Minor, version.Build - 1) : new(version.Major, version.Minor - 1, 999);
}
