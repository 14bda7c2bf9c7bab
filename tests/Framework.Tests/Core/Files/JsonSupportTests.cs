/*
 * Exercises saving and loading enciphered JSON, above all when something goes wrong: unreadable
 * content, files held by another program, a lost copy of the key or a disk without room. Most
 * tests start a TestProject, save a Hive and load it again, so that the honey that comes back
 * tells which file and which key were used. The key is kept both in installation.json and in the
 * preferences, and the tests on it take away one of the two.
 */
using System.Text;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Core.Files;

public sealed class JsonSupportTests
{
    /// <summary>
    /// Hides System.IO.Path within this class, which is why that one is written out in full below.
    /// The folder matters too: some tests make writing fail by putting a file named "XML" in its
    /// place.
    /// </summary>
    private const string Path = "XML/hive.json";

    [Fact]
    public void A_file_is_enciphered_and_read_back()
    {
        using var project = TestProject.Start();

        Assert.True(JsonSupport.Save(Path, new Hive { Name = "Wiese", Honey = 3, Weight = 2 }, out var saved));

        // Read goes past JsonSupport, so this is the raw Base64 text on the disk, and Save has to
        // hand out the very same text.
        var file = Read(Path);
        Assert.Equal(file, saved);
        Assert.DoesNotContain("Wiese", Encoding.UTF8.GetString(Convert.FromBase64String(file)));
        var hive = JsonSupport.LoadFromPersistent<Hive>(Path);
        Assert.Equal(("Wiese", 3, 2f), (hive.Name, hive.Honey, hive.Weight));
        Assert.Equal(1, hive.TimesRead);
    }

    /// <summary>
    /// Plain JSON is accepted as well. JSON null, broken JSON and other text give the default with
    /// its 7, and a null row writes no file at all.
    /// </summary>
    [Theory]
    [InlineData("""{"name":"Wiese","Honey":3}""", 3)] // plain where an enciphered one is expected
    [InlineData("null", 7)]
    [InlineData("{\"Honey\":", 7)]
    [InlineData("no JSON and not enciphered", 7)]
    [InlineData(null, 7)]
    public void What_cant_be_read_gives_the_default(string? file, int honey)
    {
        using var project = TestProject.Start();
        if (file != null) BrindleCove.Engine.Disk.Files.WriteText(Path, file);

        Assert.Equal(honey, JsonSupport.LoadFromPersistent(Path, defaultObject: new Hive { Honey = 7 }).Honey);
    }

    /// <summary>Otherwise a search for viruses at the wrong moment would cost all that is in it.</summary>
    [Fact]
    public void What_another_program_kept_from_being_read_is_not_replaced()
    {
        using var project = TestProject.Start();
        JsonSupport.Save(Path, new Hive { Honey = 3 });
        // The load fails while the file is held, so the program doesn't know the honey of 3 in it.
        // Saving stays refused until a load has succeeded, which the next lines show in that
        // order.
        HoldWhileRead();
        Assert.False(JsonSupport.Save(Path, new Hive()));
        Assert.Equal(3, JsonSupport.LoadFromPersistent<Hive>(Path).Honey);
        Assert.True(JsonSupport.Save(Path, new Hive { Honey = 4 }));

        HoldWhileRead();
        File.Delete(JsonSupport.GetPersistentFilePath(Path)); // and the one that follows isn't what was held
        // With the file deleted there is nothing left to protect, so both saves succeed although
        // no load came in between.
        Assert.Equal([true, true], (bool[])[JsonSupport.Save(Path, new Hive()), JsonSupport.Save(Path, new Hive())]);

        // FileShare.None makes the load inside fail. It has to return a new Hive with 0 honey
        // instead of throwing, and the handle is released on return.
        static void HoldWhileRead()
        {
            using var held = File.Open(JsonSupport.GetPersistentFilePath(Path), FileMode.Open, FileAccess.Read, FileShare.None);
            Assert.Equal(0, JsonSupport.LoadFromPersistent<Hive>(Path).Honey);
        }
    }

    [Theory]
    [InlineData("the file is gone")]
    [InlineData("the file is damaged")]
    [InlineData("the preferences are gone")]
    public void Losing_one_copy_of_the_key_doesnt_lock_the_files(string loss)
    {
        var folder = Directory.CreateTempSubdirectory("cove-test-").FullName;
        try
        {
            // The project is closed before the files are touched, and the shared DataFolder lets
            // the next ones find what it left.
            using (TestProject.Start(options: new HeadlessOptions { DataFolder = folder })) JsonSupport.Save(Path, new Hive { Honey = 3 });
            var file = System.IO.Path.Combine(folder, "installation.json");
            if (loss == "the file is gone") File.Delete(file);
            if (loss == "the file is damaged") File.WriteAllText(file, File.ReadAllText(file)[..20]);
            // The first run has to read the file with the one copy of the key that is left. The
            // second starts on the same folder and shows that the saving in the first did no harm
            // to the key.
            for (var run = 0; run < 2; run++)
            {
                using var project = TestProject.Start(options: new HeadlessOptions { DataFolder = folder });
                // Only in the first run, before the load. The second run has to manage with
                // whatever the first one left in the preferences.
                if (loss == "the preferences are gone" && run == 0) Preferences.DeleteAll();
                Assert.Equal(3, JsonSupport.LoadFromPersistent<Hive>(Path).Honey);
                JsonSupport.Save(Path, new Hive { Honey = 3 });
            }
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void A_key_file_that_another_program_holds_doesnt_lock_the_files()
    {
        using var device = new DeviceFolder();
        using (TestProject.Start(options: new HeadlessOptions { DataFolder = device.Path })) JsonSupport.Save(Path, new Hive { Honey = 3 });
        // The handle is opened before the project starts and released after it ends, so the key
        // file can't be read during the whole run and the key has to come from the preferences.
        using (File.Open(System.IO.Path.Combine(device.Path, "installation.json"), FileMode.Open, FileAccess.Read, FileShare.None))
        using (TestProject.Start(options: new HeadlessOptions { DataFolder = device.Path }))
            Assert.Equal(3, JsonSupport.LoadFromPersistent<Hive>(Path).Honey);
    }

    [Fact]
    public void A_key_that_the_disk_refuses_still_enciphers()
    {
        using var project = TestProject.Start();
        // A folder that bears this name keeps a file of the same name from being written. Saving
        // must still encipher, and the load in the same run must use the same key.
        Directory.CreateDirectory(System.IO.Path.Combine(BrindleCove.Engine.Disk.Files.DataFolder, "installation.json.new"));

        Assert.True(JsonSupport.Save(Path, new Hive { Name = "Wiese", Honey = 3 }));

        Assert.DoesNotContain("Wiese", Read(Path), StringComparison.Ordinal);
        Assert.Equal(3, JsonSupport.LoadFromPersistent<Hive>(Path).Honey);
    }

    [Fact]
    public void A_write_that_finds_no_room_uses_up_the_reserve_block_by_block()
    {
        using var project = TestProject.Start();
        // Three blocks are reserved. Each failed attempt gives one up and tries again, so the
        // listener hears 2, 1 and 0 before Save returns false, with a single error for all
        // attempts.
        DiskUtils.AllocateBufferFileInternal(3);
        var counts = new List<int>();
        var errors = new List<Exception>();
        DiskUtils.OnNumberOfBlockChanged += counts.Add;
        JsonSupport.JsonErrorEvent += errors.Add;

        // A file in the place of the folder fails like a full disk.
        BrindleCove.Engine.Disk.Files.WriteText("XML", "");
        Assert.False(JsonSupport.Save(Path, new Hive(), out var saved));

        Assert.Equal([2, 1, 0], counts);
        Assert.IsAssignableFrom<IOException>(Assert.Single(errors));
        Assert.Empty(saved);
        // Once there is room again the reserve is filled to its full 32 blocks, not just to the
        // three that the test had set.
        Assert.True(DiskUtils.AllocateBufferFile());
        Assert.Equal(32, DiskUtils.AllocatedBlockCount());
    }

    [Fact]
    public void A_write_that_finds_no_room_never_takes_the_place_of_a_later_one()
    {
        using var project = TestProject.Start();
        DiskUtils.AllocateBufferFileInternal(3);
        BrindleCove.Engine.Disk.Files.WriteText("XML", "");
        // Run returns a task that can't succeed yet, because a file stands where the folder should
        // be. The obstacle goes away only after it has begun, so the second write overtakes it.
        var first = new EncipheredWrite(Path, () => """{"Honey":1}"""u8.ToArray()).Run();
        File.Delete(JsonSupport.GetPersistentFilePath("XML"));
        Assert.NotNull(new EncipheredWrite(Path, () => """{"Honey":2}"""u8.ToArray()).RunNow());
        // Gives the first write time to come back. It has to end without an error and without
        // putting its 1 over the later 2.
        project.Game.Frames(5);

        Assert.True(first.IsCompletedSuccessfully);
        Assert.Equal(2, JsonSupport.LoadFromPersistent<Hive>(Path).Honey);
    }

    /// <summary>Saves get a sum in their first member.</summary>
    [Theory]
    [InlineData("""{"Sum":"3"}""")]
    [InlineData("""{"Name":"of a hive, so long that the sum of a save, which has sixty-four digits, would find room in it"}""")]
    public void What_is_no_save_is_written_as_it_is(string json)
    {
        using var project = TestProject.Start();
        // One text has a member named Sum whose value is too short for a sum, the other a value
        // that is long enough under another name. Neither may be taken for a save and changed.
        Assert.NotNull(new EncipheredWrite(Path, () => Encoding.UTF8.GetBytes(json)).RunNow());
        Assert.Equal(json, JsonSupport.Decrypt(Read(Path)));
    }

    [Fact]
    public void With_writing_off_the_old_file_stays()
    {
        using var project = TestProject.Start();
        JsonSupport.Save(Path, new Hive { Honey = 1 });
        // Turned off only after the first save, so that there is an old file which the second
        // could have replaced.
        JsonSupport.EnableWrite = false;

        Assert.False(JsonSupport.Save(Path, new Hive { Honey = 2 }));

        Assert.Equal(1, JsonSupport.LoadFromPersistent<Hive>(Path).Honey);
    }

    [Theory]
    [InlineData("""{"Honey":3}""", 3)]
    [InlineData("null", 0)] // there is something, and it says so
    [InlineData(null, 7)]
    public void What_ships_with_the_game_gives_the_default_only_where_it_is_missing(string? text, int honey)
    {
        using var project = TestProject.Start();
        // Unlike in a persistent file, the text null counts as an answer here: it gives an empty
        // Hive with 0 honey, not the default with 7. Only a missing text gives the default.
        Assert.Equal(honey, JsonSupport.LoadFromTextAsset(text, new Hive { Honey = 7 }).Honey);
    }

    [Fact]
    public void Free_values_can_be_written_again_after_reading()
    {
        // The whole text is compared, so 1.0 must not come back as 1, nor 3 as 3.0, and the
        // members must keep their order.
        const string Text = """{"whole":3,"part":1.0,"no":null,"list":[true,"a",{"b":2.5}]}""";

        var read = JsonSupport.LoadFromString<Dictionary<string, object?>>(Text);

        Assert.Equal(Text, JsonSupport.Serialize(read));
        read["type"] = typeof(Hive); // what errors carry along can't always be written
        Assert.Contains("Hive", JsonSupport.Serialize(read));
    }

    private static string Read(string path) => BrindleCove.Engine.Disk.Files.ReadText(path)!;

    private sealed class Hive : ISerializationHooks
    {
        public string Name = "";
        public int Honey;
        public float Weight;
        /// <summary>
        /// Counts the calls of OnAfterDeserialize, so that a test can see that the hook ran exactly
        /// once for a reading.
        /// </summary>
        internal int TimesRead;

        public void OnAfterDeserialize() => TimesRead++;
    }
}
