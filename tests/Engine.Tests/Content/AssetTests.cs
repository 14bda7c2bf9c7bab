/*
 * Loads objects from bundles that the tests themselves write to the disk. A bundle is a folder
 * with a bundle.json, whose rows give a name, a kind and in most cases a file; the constructor
 * writes two of them before the game starts, and tests add or replace others through Write.
 * Assets.Load and LoadAll answer through a callback in a later frame, so a test asks, lets
 * _game.Frames run and only then looks at what has arrived. Exceptions from a callback end up in
 * _game.Errors, which is why tests with checks inside a callback examine that list too.
 */
using System.Runtime.CompilerServices;
using System.Text;
using BrindleCove.Support;

namespace BrindleCove.Tests.Engine.Content;

public sealed class AssetTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test, so a test may change these bundles without
    /// disturbing another.
    /// </summary>
    private readonly DirectoryInfo _content = Directory.CreateTempSubdirectory("cove-content-");
    private readonly TestLoop _game;

    public AssetTests()
    {
        // Only Pines can be loaded as it stands. Broken has a file that ends after one brace, the
        // file of Lost is not written, Strange has an unknown kind, and Tree-Pine has no file but
        // needs a builder that RegisterTrees adds.
        Write("trees", """
            {"rows":[
              {"name":"Pines","kind":"data","file":"pines.json"},
              {"name":"Broken","kind":"data","file":"broken.json"},
              {"name":"Lost","kind":"data","file":"lost.json"},
              {"name":"Strange","kind":"sheet","file":"pines.json"},
              {"name":"Tree-Pine","kind":"template","use":"Tree","height":3}]}
            """, ("pines.json", """{"Heights":[3,4],"Season":"Winter"}"""), ("broken.json", "{"));
        // Texts/b and Other share one file, so loading the whole bundle gives "second" twice,
        // while asking for the folder Texts gives it once.
        Write("resources", """{"rows":[{"name":"Texts/a","kind":"text","file":"a.txt"},{"name":"Texts/b","kind":"text","file":"b.txt"},{"name":"Other","kind":"text","file":"b.txt"}]}""",
            ("a.txt", "first"), ("b.txt", "second"));
        _game = TestLoop.Start(new() { ContentFolder = _content.FullName });
        _game.Frames(1);
    }

    [Fact]
    public void An_object_arrives_in_a_later_frame_read_as_the_class_asked_for()
    {
        Trees? trees = null;
        var text = "";
        // The capital letter is on purpose: the folder is called "trees", and the request further
        // down that spells it so must get the same object.
        var load = Assets.Load<Trees>("Trees", "Pines", found => trees = found);
        Assets.Load<string>("trees", "Pines", found => text = found);
        Assert.False(load.IsDone);
        _game.Frames(1);

        Assert.True(load.IsDone);
        Assert.Equal((2, "Winter", true), (trees!.Heights.Count, trees.Season.ToString(), trees.IsRead));
        // The same row serves both requests: the type asked for decides whether the JSON is turned
        // into an object or handed over as text.
        Assert.StartsWith("{\"Heights\"", text);
        Assets.Load<Trees>("trees", "Pines", found => Assert.Same(trees, found));
        _game.Frames(1);
        // If the check inside the callback above failed, its exception would be caught and noted
        // here, not thrown into the test.
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData("trees", "Oaks", "No \"Oaks\" in the bundle \"trees\"")]
    [InlineData("clouds", "Any", "No \"Any\" in the bundle \"clouds\"")]
    [InlineData("trees", "Broken", "\"Broken\" in the bundle \"trees\" can't be read")]
    [InlineData("trees", "Lost", "\"Lost\" in the bundle \"trees\" can't be read")]
    [InlineData("trees", "Strange", "of the unknown kind \"sheet\"")]
    [InlineData("trees", "Tree-Pine", "can't be read: Nobody makes templates of the kind \"Tree\"")]
    public void What_is_missing_or_broken_is_answered_in_a_later_frame_with_nothing_and_a_line(string bundle, string name, string line)
    {
        // A list tells an answer of null from no answer at all, and would also show a second one.
        var answers = new List<Trees?>();
        Assets.Load<Trees>(bundle, name, answers.Add);
        Assert.Empty(answers);
        _game.Frames(1);

        Assert.Null(Assert.Single(answers));
        Assert.Contains(line, Assert.Single(_game.Log).Text);
    }

    [Theory]
    [InlineData("resources", "first second second")]
    [InlineData("clouds", "")]
    public void All_of_a_bundle_is_answered_once_even_if_there_is_none(string bundle, string texts)
    {
        var answers = new List<string>();
        Assets.LoadAll<string>(bundle, found => answers.Add(string.Join(' ', found)));
        Assert.Empty(answers);
        // One frame more than once would do: a second answer that came late would be caught by
        // Assert.Single below.
        _game.Frames(3);
        Assert.Equal(texts, Assert.Single(answers));
        Assert.Equal(texts == "", _game.Log.Any(line => line.Text == $"There is no bundle \"{bundle}\""));
    }

    [Fact]
    public void An_error_of_one_who_asked_keeps_nobody_waiting()
    {
        var texts = new List<string?>();
        // Both requests want the same text, and the one that throws comes first. The second must
        // still be answered, and the first must still count as done.
        var load = Assets.Load<string>("trees", "Pines", _ => throw new InvalidOperationException("The window has closed"));
        Assets.Load<string>("trees", "Pines", texts.Add);
        _game.Frames(1);

        Assert.NotNull(Assert.Single(texts));
        Assert.True(load.IsDone);
        Assert.Contains("The window has closed", Assert.Single(_game.Errors), StringComparison.Ordinal);
    }

    [Fact]
    public void A_restart_drops_what_is_under_way_and_reads_data_anew()
    {
        var (old, fresh) = (new List<Trees?>(), new List<Trees?>());
        Assets.Load<Trees>("trees", "Pines", old.Add);
        _game.Frames(1);
        // This request is still open when DestroyAll runs. Were it answered after all, the failure
        // would land in Errors, which must be empty at the end.
        Assets.Load<string>("trees", "Pines", _ => Assert.Fail("The old run hears nothing any more"));
        Contexts.DestroyAll();
        Assets.Load<Trees>("trees", "Pines", fresh.Add);
        Assets.Load<string>("trees", "Pines", text => Assert.NotNull(text));
        _game.Frames(2);

        Assert.NotSame(old.Single(), Assert.Single(fresh)!);
        Assert.Empty(_game.Errors); // nor did any of the answers complain
    }

    [Fact]
    public void What_could_not_be_read_is_tried_again_after_a_restart()
    {
        const string Rows = """{"rows":[{"name":"icons","kind":"atlas","file":"icons.json"}]}""";
        // The bundle is mended step by step: no folder, a broken bundle.json, a missing atlas
        // file, then all of it. DestroyAll comes between the steps because a new try is promised
        // only after a restart.
        Assert.Null(Load()); // its folder is missing
        Write("icons", "{");
        Contexts.DestroyAll();
        Assert.Null(Load());
        Write("icons", Rows);
        Contexts.DestroyAll();
        Assert.Null(Load()); // now its file is missing
        Write("icons", Rows, ("icons.json", """{"pages":[],"sprites":{}}"""));
        Contexts.DestroyAll();
        Assert.NotNull(Load());

        // Gives null both when the answer is null and when none has come within two frames.
        SpriteAtlas? Load()
        {
            SpriteAtlas? icons = null;
            Assets.Load<SpriteAtlas>("icons", "icons", found => icons = found);
            _game.Frames(2);
            return icons;
        }
    }

    [Fact]
    public void A_row_can_name_a_tree_that_registered_code_builds()
    {
        RegisterTrees();
        var tree = LoadPine().Create();
        // The builder calls its object "x", so the name must come from the row, as the height of 3
        // does.
        Assert.Equal(("Tree-Pine", 3), (tree.Object.Name, tree.Height));
    }

    /// <summary>Such as a newer version that has been fetched. A row without a file looks the same in both but for what it says.</summary>
    [Fact]
    public void A_bundle_that_lies_elsewhere_from_now_on_brings_its_own_trees()
    {
        RegisterTrees();
        var old = LoadPine();
        Write("newer/trees", """{"rows":[{"name":"Tree-Pine","kind":"template","use":"Tree","height":5}]}""");
        BundleStore.Place("trees", Path.Combine(_content.FullName, "newer", "trees"));
        // The newer template is loaded first and gives 5; the one loaded before must go on making
        // trees of height 3, untouched by the move.
        Assert.Equal((5, 3), (LoadPine().Create().Height, old.Create().Height));
    }

    [Fact]
    public void Resources_are_there_inside_the_call()
    {
        Assert.Equal("first", Assets.Resource<string>("Texts/a"));
        // "Texts" works like a folder: it takes in the names that begin with "Texts/" and leaves
        // out Other.
        Assert.Equal(["first", "second"], Assets.Resources<string>("Texts"));
        Assert.Null(Assets.Resource<string>("Texts/c"));
        IReadOnlyList<string>? all = null;
        Assets.LoadAll<string>("resources", found => all = found);
        _game.Frames(1);
        Assert.Equal(["first", "second", "second"], all);
    }

    [Fact]
    public void A_resource_that_its_atlas_lacks_leaves_a_line()
    {
        Write("icons", """{"rows":[{"name":"icons","kind":"atlas","file":"icons.json"}]}""", ("icons.json", """{"pages":[],"sprites":{}}"""));
        Write("resources", """{"rows":[{"name":"Pear","kind":"sprite","file":"icons/pear"}]}""");

        Assert.Null(Assets.Resource<Sprite>("Pear"));
        // The file "icons/pear" means the sprite pear in the bundle icons, so the line names that
        // bundle and not resources, where the row stands.
        Assert.Contains("No \"pear\" in the bundle \"icons\"", Assert.Single(_game.Log).Text);
    }

    [Fact]
    public void An_unloaded_bundle_lets_go_of_the_pictures_that_it_named()
    {
        Write("fruit", """{"rows":[{"name":"Apple","kind":"sprite","file":"icons/apple"}]}""");
        WriteIcons("""{"rows":[{"name":"icons","kind":"atlas","file":"icons.json"}]}""");
        var apple = LoadApple();
        BundleStore.Unload("fruit", withObjects: false);
        // Only a weak reference is left in this test, so the picture survives the collection if a
        // bundle or the atlas still holds it.
        GC.Collect();
        Assert.False(apple.IsAlive);
    }

    [Fact]
    public void A_bundle_may_name_a_picture_of_its_own_atlas_as_it_is_called_there()
    {
        WriteIcons("""
            {"rows":[{"name":"icons","kind":"atlas","file":"icons.json"},{"name":"apple","kind":"sprite","file":"icons/apple"}]}
            """);
        Sprite? apple = null;
        Assets.Load<Sprite>("icons", "apple", found => apple = found);
        _game.Frames(2);
        // The row and the sprite in the atlas can both be called icons/apple. The search must go
        // on from the row to the atlas instead of coming back to the row.
        Assert.Equal("apple", apple?.Name);
    }

    private static void RegisterTrees() => Templates.AddKind("Tree", (b, row) =>
    {
        var tree = b.New<Tree>("x");
        tree.Height = row.Fields.GetProperty("height").GetInt32();
        return tree;
    });

    /// <summary>
    /// Needs RegisterTrees first. If nothing arrives within one frame it returns null despite its
    /// type, and the caller fails at Create.
    /// </summary>
    private Template<Tree> LoadPine()
    {
        Template<Tree>? pine = null;
        Assets.Load<Template<Tree>>("trees", "Tree-Pine", found => pine = found);
        _game.Frames(1);
        return pine!;
    }

    /// <summary>Apart, so that the picture doesn't lie on the stack of the test.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference LoadApple()
    {
        Sprite? apple = null;
        Assets.Load<Sprite>("fruit", "Apple", found => apple = found);
        _game.Frames(2);
        Assert.Equal("Apple", apple!.Name);
        return new(apple);
    }

    public void Dispose()
    {
        // The game ends first, since it works with the folder that is deleted next.
        _game.Dispose();
        _content.Delete(recursive: true);
    }

    /// <summary>
    /// The page icons.png is not written, so these tests rely on a sprite being there without its
    /// image on the disk.
    /// </summary>
    private void WriteIcons(string rows) => Write("icons", rows, ("icons.json", """
        {"pages":["icons.png"],
         "sprites":{"apple":{"page":0,"rect":[0,0,8,8],"pivot":[0.5,0.5],"border":[0,0,0,0],"pixelsPerUnit":1}}}
        """));

    /// <summary>
    /// Overwrites the rows of a bundle that exists already but leaves its other files alone, so a
    /// test can call it again to change a bundle. A name such as "newer/trees" makes nested
    /// folders.
    /// </summary>
    private void Write(string bundle, string rows, params (string Name, string Text)[] files)
    {
        var folder = _content.CreateSubdirectory(bundle).FullName;
        File.WriteAllText(Path.Combine(folder, "bundle.json"), rows);
        foreach (var (name, text) in files) File.WriteAllText(Path.Combine(folder, name), text, Encoding.UTF8);
    }

    private enum Season
    {
        Summer,
        Winter,
    }

    private sealed class Trees : ISerializationHooks
    {
        /// <summary>
        /// The names of these two fields match those in pines.json, where the season is written as
        /// the name of the enum value.
        /// </summary>
        public List<int> Heights = [];
        public Season Season = Season.Summer;

        public bool IsRead { get; private set; }

        /// <summary>
        /// The JSON holds no IsRead, so a value of true shows that the hook was called after
        /// reading.
        /// </summary>
        public void OnAfterDeserialize() => IsRead = true;
    }

    private sealed class Tree : Component
    {
        public int Height { get; set; }
    }
}
