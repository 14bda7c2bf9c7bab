/*
 * Checks that the tables of the merge game fit each other, mostly on their raw JSON rows, as they
 * refer to one another by number or by place. The checks of whole tables come first, then Week
 * runs once for each week. A week ties the rest together: it names its trunk in "GeneratorId", its
 * track in "CascadeTrackId" and its chains in "Recipes", and a wish means a chain by its place in
 * those "Recipes". Asks and Numbers turn the JSON lists into numbers for the other methods. One
 * check may report what makes another fail, so a single error can show up twice.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Collections;
using BrindleCove.ContentTools.Merging;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Merge.Album;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Merge.Table;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Lesson;
using static BrindleCove.ContentTools.Merging.MergeTables;

namespace BrindleCove.ContentTools.Checks.Tables.Merge;

/// <summary>At the merge table everything can be made, every wish can be fulfilled, and each week begins with its lesson.</summary>
public sealed class MergeRule : IContentRule
{
    /// <summary>
    /// Without a single week there is no merge table to keep in order, so the other tables aren't
    /// even read. Otherwise the brackets gather all the results before the method returns.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) => content.RowsOf(Weeks).Any()
        ? [.. InChains(content), .. Bubbles(content), .. Room(content), .. Restless(content), .. Kinds(content), .. Hens(content),
            .. Looks(content), .. Album(content), .. Generators(content), .. Fleeting(content), .. Orders(content), .. Boards(content),
            .. Tracks(content),
            .. content.RowsOf(Weeks).SelectMany(week => Week(content, week))]
        : [];

    private static IEnumerable<Mistake> InChains(GameContent content)
    {
        var things = content.RowsOf(Things).Select(thing => (int)thing.Json["Id"]!).ToList();
        // The chains are laid end to end, so a thing that stands twice in one chain is found as
        // well as one in two chains. With things 1, 2, 3 and steps 1, 2, 2, 4, it reports 2 as
        // standing twice, 3 as standing nowhere and 4 as unknown. Except drops repeats, so an
        // unknown number is reported once.
        var steps = content.RowsOf(Chains).SelectMany(chain => Numbers(chain.Json["TileEvolveStepIds"])).ToList();
        foreach (var thing in things.Where(thing => steps.Count(step => step == thing) != 1))
            yield return Mistake.InTable(Things, $"Id {thing}", $"it must stand in exactly one chain of {Chains}.");
        foreach (var step in steps.Except(things)) yield return Mistake.InTable(Chains, $"{step}", $"there is no such thing in {Things}.");
    }

    private static IEnumerable<Mistake> Bubbles(GameContent content)
    {
        // Any Id in the table will do for "EvolveId". The 1 in the message is advice and isn't
        // demanded.
        var things = content.RowsOf(Things).Select(thing => thing.Json.Number("Id")).ToHashSet();
        return content.RowsOf(Things).Where(thing => !things.Contains(thing.Json.Number("EvolveId")))
            .Select(thing => thing.Wrong("its \"EvolveId\" must name what its bubble leaves when it bursts, usually 1."));
    }

    /// <summary>The table shows no more of a chain, or of what a basket wants.</summary>
    private static IEnumerable<Mistake> Room(GameContent content)
    {
        // Numbers makes an empty list of a missing one, so a chain without "TileEvolveStepIds"
        // isn't too long. Its things are then caught by InChains.
        foreach (var chain in content.RowsOf(Chains).Where(chain => Numbers(chain.Json["TileEvolveStepIds"]).Count() > ChainStrip.Longest))
            yield return chain.Wrong($"a chain has at most {ChainStrip.Longest} things.");
        foreach (var basket in content.RowsOf<TileCombinerTable>()
            .Where(basket => basket.Json["InputItems"]!.AsArray().Count > BasketBubble.Most))
            yield return basket.Wrong($"it wants at most {BasketBubble.Most} kinds of things.");
    }

    /// <summary>Hens would give without end, and baskets make at once what should take a while.</summary>
    private static IEnumerable<Mistake> Restless(GameContent content) =>
        from maker in content.RowsOf<TileGeneratorTable>().Concat(content.RowsOf<TileCombinerTable>())
        let rests = (string?)maker.Json["DepletionBehavior"] == nameof(DepletionBehavior.Cooldown)
        where rests != maker.Json.Number("Cooldown") > 0
        select maker.Wrong("\"DepletionBehavior\": \"Cooldown\" and the seconds in \"Cooldown\" need each other.");

    /// <summary>What a thing does stands in another table.</summary>
    private static IEnumerable<Mistake> Kinds(GameContent content)
    {
        foreach (var thing in content.RowsOf(Things))
        {
            // Tells for each kind which table describes it, which column to search there, and
            // which field of the thing holds the number. Consumables go the other way round: their
            // row points back with "DefinitionId", so the thing's own "Id" is sought. A kind that
            // isn't listed gets an empty table name and is passed over below.
            var (table, key, field) = (string?)thing.Json["TileType"] switch
            {
                nameof(TileElementType.Consumable) => (ContentTables.NameOf<MergeConsumableInfoCollection>(), "DefinitionId", "Id"),
                nameof(TileElementType.Generator) => (ContentTables.NameOf<TileGeneratorTable>(), "Id", "GeneratorId"),
                nameof(TileElementType.Combiner) => (ContentTables.NameOf<TileCombinerTable>(), "Id", "CombinerId"),
                _ => ("", "", ""),
            };
            if (table != "" && !content.RowsOf(table).Any(row => (int?)row.Json[key] == (int?)thing.Json[field]))
                yield return thing.Wrong($"{table} has no row for it.");
        }
    }

    /// <summary>Whoever chooses one reads that it lays by itself.</summary>
    private static IEnumerable<Mistake> Hens(GameContent content)
    {
        // Only generators that a thing points to are hens. A row that nothing but a week names, as
        // its trunk, isn't in this set and may leave "AutoGenerate" off.
        var hens = content.RowsOf(Things).Where(thing => (string?)thing.Json["TileType"] == nameof(TileElementType.Generator))
            .Select(thing => thing.Json.Number("GeneratorId")).ToHashSet();
        // Comparing with true also catches a row where the field is missing, as null isn't true.
        return content.RowsOf<TileGeneratorTable>()
            .Where(row => hens.Contains(row.Json.Number("Id")) && (bool?)row.Json["AutoGenerate"] != true)
            .Select(row => row.Wrong("a thing at the table lays by itself: \"AutoGenerate\" must be true."));
    }

    private static IEnumerable<Mistake> Looks(GameContent content)
    {
        var texts = content.FirstTexts;
        foreach (var thing in content.RowsOf(Things))
        {
            // This name leads both to the picture and to the text with the thing's name, while the
            // description goes by "Id". Whoever renames a thing must therefore rename its picture
            // and that text, but not the description.
            var picture = (string)thing.Json["TemplateName"]!;
            if ((string?)thing.Json["ViewType"] == nameof(TileViewType.Animated))
                yield return thing.Wrong("nothing moves by itself at the table yet. Its \"ViewType\" must be \"Texture\".");
            if (!ContentFolders.IsThere(Path.Combine(content.Folders.Art, "merge", picture + ".svg")))
                yield return thing.Wrong($"there is no picture content/art/merge/{picture}.svg.");
            foreach (var key in new[] { MergeInfoManager.NameKeyOf(picture), MergeInfoManager.DescriptionKeyOf((int)thing.Json["Id"]!) })
                if (!texts.ContainsKey(key)) yield return thing.Wrong($"the text \"{key}\" is missing.");
        }
    }

    private static IEnumerable<Mistake> Album(GameContent content)
    {
        // A puzzle is a page of the album only if its "QuestId" is above 0. The first MostPages of
        // them pass, and each one after that gets a mistake.
        foreach (var page in content.RowsOf<MiniGamesInfoCollection>().Where(puzzle => puzzle.Json.Number("QuestId") > 0)
            .Skip(AlbumPopup.MostPages))
            yield return page.Wrong($"the album has room for {AlbumPopup.MostPages} pages.");
        foreach (var puzzle in content.RowsOf<MiniGamesInfoCollection>())
        {
            var window = (string)puzzle.Json["PopupPrefabName"]!;
            var page = JigsawTemplates.NameOf(window);
            // The order matters: the names of picture and caption come from the window's name, so
            // they are worth looking for only when that is a proper page. Of these three faults a
            // puzzle gets the first; the quest below is checked in any case.
            if (!JigsawTemplates.IsPage(window))
                yield return puzzle.Wrong($"\"PopupPrefabName\" must be \"{JigsawTemplates.NameOfWindow}5\" for the picture album-5.svg.");
            else if (!ContentFolders.IsThere(Path.Combine(content.Folders.Art, "merge", "album", page + ".svg")))
                yield return puzzle.Wrong($"there is no picture content/art/merge/album/{page}.svg.");
            else if (!content.FirstTexts.ContainsKey(JigsawTemplates.CaptionKeyOf(page)))
                yield return puzzle.Wrong($"the text \"{JigsawTemplates.CaptionKeyOf(page)}\" is missing.");
            // Puzzles with no "QuestId", or with 0, skip this. For the others IsShownAfter goes
            // from the quest to its "PostCutsceneName", on to that scene, and looks for a command
            // with the puzzle's name. If any link is missing, the puzzle counts as not shown.
            if ((int?)puzzle.Json["QuestId"] is > 0 and var quest && !IsShownAfter(content, quest, (string)puzzle.Json["Name"]!))
                yield return puzzle.Wrong($"\"QuestId\": no scene after the quest {quest} shows it.");
        }
    }

    /// <summary>The scene comes only once. After that the album must have the page.</summary>
    private static bool IsShownAfter(GameContent content, int questId, string puzzle) =>
        content.Story.Find(quest => quest.QuestId == questId) is { } quest
        && content.Table<CutsceneInfoCollection>().InfosByName.GetValueOrDefault(quest.PostCutsceneName) is { } scene
        && scene.Data.Exists(command => command.Parameters.GetOptionalParam(StepKey.PuzzleName, "") == puzzle);

    /// <summary>The game goes by the place in the list, who writes the table by the number.</summary>
    private static IEnumerable<Mistake> Generators(GameContent content) => content.RowsOf<MergeGeneratorInfoCollection>()
        .Where((chain, place) => chain.Json.Number("ChainOrder") != place)
        .Select(chain => chain.Wrong("that must be its place in the list, counted from 0."));

    /// <summary>A new one brings one thing. Only when it begins anew does it get its "Capacity".</summary>
    private static IEnumerable<Mistake> Fleeting(GameContent content) => content.RowsOf<TileGeneratorTable>()
        .Where(nest => nest.Json.Number("Capacity") != 1
            && (string?)nest.Json["DepletionBehavior"] is not (nameof(DepletionBehavior.Nothing) or nameof(DepletionBehavior.Cooldown)))
        .Select(nest => nest.Wrong("it is used up after one thing, so its \"Capacity\" must be 1."));

    private static IEnumerable<Mistake> Orders(GameContent content)
    {
        // The customers are read from the file itself, the wishes below from the rows of the order
        // table. Upper and lower case don't matter in the names, but the order does.
        var customers = ContentJson.ReadObject(MergeRows.FileOf(content.Folders, "orders"))["customers"]!.AsArray();
        if (!customers.Select(customer => (string?)customer!["name"])
            .SequenceEqual(MergeOrderTemplates.Customers, StringComparer.OrdinalIgnoreCase))
            yield return new("merge/orders.json", "customers",
                $"the table shows {string.Join(", ", MergeOrderTemplates.Customers)}, in this order.");
        foreach (var order in content.RowsOf<MergeOrderInfoCollection>())
        {
            // The same thing is told by chain and tier, without the count: (0, 2, 1) and (0, 2, 3)
            // ask twice for one thing and are a mistake. Whoever wants more of it raises the
            // count.
            var asks = Asks(order);
            if (asks.Count == 0 || asks.DistinctBy(ask => (ask.Chain, ask.Tier)).Count() < asks.Count)
                yield return new("merge/orders.json", "rounds", "every wish asks for something, and for nothing twice.");
            if (asks.Count > MergeOrderTemplates.MostAsks) yield return new(
                "merge/orders.json", "rounds", $"a wish asks for at most {MergeOrderTemplates.MostAsks} different things.");
        }
    }

    /// <summary>The game looks for a week by its track: two with the same one would shut the table for everybody.</summary>
    private static IEnumerable<Mistake> Tracks(GameContent content)
    {
        // A lookup takes several weeks under one track, where a dictionary would throw. The first
        // week of each group passes and the later ones are reported. Below, the same lookup tells
        // which merge tracks have no week.
        var weeks = content.RowsOf(Weeks).ToLookup(week => (string?)week.Json["CascadeTrackId"]);
        foreach (var week in weeks.SelectMany(same => same.Skip(1))) yield return week.Wrong("another week has its \"CascadeTrackId\".");
        foreach (var track in content.Table<CascadeEventInfoCollection>().CascadeEventInfos
            .Where(cascade => cascade.FeatureType == CascadeFeatureConstants.CASCADE_MERGE_FEATURE)
            .SelectMany(cascade => cascade.TrackInfos, (cascade, track) => (cascade.CascadeId, track.TrackId))
            .Where(track => !weeks.Contains(track.TrackId)))
            yield return Mistake.InTable<CascadeEventInfoCollection>(
                $"CascadeId {track.CascadeId}, TrackId {track.TrackId}", $"the table would be shut while it lasts. Give it a week in {Weeks}.");
    }

    private static IEnumerable<Mistake> Week(GameContent content, ContentRow week)
    {
        if (content.RowsOf<TileGeneratorTable>().All(trunk => trunk.Json.Number("Id") != week.Json.Number("GeneratorId")))
            yield return week.Wrong("its \"GeneratorId\" must name the trunk, or nothing comes out of it.");
        var recipes = Numbers(week.Json["Recipes"]).ToList();
        // One number for each chain of the trunk: how many rows its "LevelDropTable" has. How many
        // numbers there are is compared with "Recipes" next, and the numbers themselves with the
        // stages of the bar at the end.
        var trunk = content.RowsOf<MergeGeneratorInfoCollection>().Select(chain => chain.Json["LevelDropTable"]!.AsArray().Count).ToList();
        if (recipes.Count != trunk.Count)
            yield return week.Wrong($"it needs {trunk.Count} chains in \"Recipes\", as many as MergeGeneratorInfoCollection has.");
        // The lengths stand in the order of "Recipes", so that a wish can look up its chain by
        // place. A recipe that names no chain gets the length 0, and every wish for it is then
        // reported.
        var lengths = recipes.ConvertAll(recipe =>
            Numbers(content.RowsOf(Chains).FirstOrDefault(chain => (int)chain.Json["Id"]! == recipe)?.Json["TileEvolveStepIds"]).Count());
        // Tiers count from 0, so a chain of five things has the tiers 0 to 4. A wish for tier 5 of
        // chain 0 is reported as rank 6 of chain A. A chain beyond the end of "Recipes" has the
        // length 0 here, so it is caught as well. Distinct keeps a wish that comes up in many
        // orders to one mistake.
        foreach (var (chain, tier) in content.RowsOf<MergeOrderInfoCollection>().SelectMany(Asks).Select(ask => (ask.Chain, ask.Tier))
            .Distinct())
            if (tier >= lengths.ElementAtOrDefault(chain))
                yield return week.Wrong(
                    $"somebody wishes for rank {tier + 1} of chain {(char)('A' + chain)}, which this week doesn't have.");
        // Zip stops at the shorter list; if the numbers of chains differ, that has been reported
        // above. Fewer weights than things are allowed, and only a row with more is a mistake,
        // since its last weights would belong to no thing.
        foreach (var (chain, things) in content.RowsOf<MergeGeneratorInfoCollection>().Zip(lengths))
            if (chain.Json["LevelDropTable"]!.AsArray().Any(row => row!["MergeItemTierProbabilities"]!.AsArray().Count > things))
                yield return week.Wrong(
                    $"{chain.Name} of MergeGeneratorInfoCollection has more weights than this week's chain has things, which is {things}.");
        var track = content.RowsOf<CascadeEventInfoCollection>().SelectMany(row => row.Parts())
            .FirstOrDefault(part => (string?)part["TrackId"] == (string?)week.Json["CascadeTrackId"]);
        // A missing track must come first, because the next two branches read from it. Only the
        // first fault is reported, so the next may appear when this one is cured. The last branch
        // is about the trunk, not the track: if the bar had 4 stages, each chain would need 5
        // rows.
        if (track == null) yield return week.Wrong("CascadeEvents has no such track. Mind that ids are written with \"-\".");
        else if (track["StageInfos"]!.AsArray().Count != MergeProgressBar.Stages)
            yield return week.Wrong($"its track needs {MergeProgressBar.Stages} stages, as many as the bar shows.");
        else if ((track["TokenType"] as JsonObject)?.Number("st") != MergeRows.Token)
            yield return week.Wrong($"the \"TokenType\" of its track must be the item {MergeRows.Token}, which every wish pays.");
        else if (trunk.Exists(rows => rows != MergeProgressBar.Stages + 1))
            yield return week.Wrong(
                "every chain of MergeGeneratorInfoCollection needs a row for each stage of the bar, and one for the time after.");
    }

    /// <summary>
    /// Each week is somebody's first, so its table must fit the lesson: one thing out of the trunk, pushed on its twin, makes the twin of a
    /// third one, and the first wish is ready. After that each stage of the bar opens crates.
    /// </summary>
    private static IEnumerable<Mistake> Boards(GameContent content)
    {
        (string X, string Y)[] points =
        [
            (TutorialPointHelper.TUTORIAL_GENERATE_POINT_X_KEY, TutorialPointHelper.TUTORIAL_GENERATE_POINT_Y_KEY),
            (TutorialPointHelper.TUTORIAL_FIRST_MERGE_POINT_X_KEY, TutorialPointHelper.TUTORIAL_FIRST_MERGE_POINT_Y_KEY),
            (TutorialPointHelper.TUTORIAL_SECOND_MERGE_POINT_X_KEY, TutorialPointHelper.TUTORIAL_SECOND_MERGE_POINT_Y_KEY),
        ];
        // The three cells keep the order of the points: where the trunk lays its thing, then the
        // first merge, then the second. The pattern below relies on it.
        var cells = points.Select(point => (content.Setting(point.X), content.Setting(point.Y))).ToList();
        var collections = CollectionsBundle.Read(content.Folders);
        // Tables and weeks are paired by their place, not by a name, so both must come in the same
        // order. What goes beyond the shorter of the two isn't checked here.
        foreach (var ((board, things), week) in new MergeTables(MergeRows.FileOf(content.Folders, "tables"), collections).All()
            .Zip(content.RowsOf(Weeks)))
        {
            // The lesson is played with the first chain in "Recipes", and its first two things are
            // what must lie locked on the table.
            var first = Numbers(content.RowsOf(Chains)
                .First(chain => (int)chain.Json["Id"]! == (int)week.Json["Recipes"]![0]!).Json["TileEvolveStepIds"]).ToList();
            var there = cells.ConvertAll(cell => things.Find(thing => (thing.X, thing.Y) == cell));
            // Null stands for a free cell, which the thing out of the trunk needs. That "a1" is
            // pushed on the locked "a1" and makes "a2", which goes on the locked "a2" and makes
            // "A3", the first wish. If any of the three cells differs, the lesson can't be played
            // to its end.
            if (there is not [null, { State: TileElementState.Locked } one, { State: TileElementState.Locked } two]
                || (one.Definition, two.Definition) != (first[0], first[1]))
                yield return new("merge/tables.json", board,
                    $"the lesson needs \".\", \"a1\" and \"a2\" on {string.Join(", ", cells)}, counted from the lower left corner.");
            // Things with OpensAt 0 wait for no stage and are left out. Several crates may share
            // one: 1, 1, 2 passes, while 1, 3 has a gap and 2, 3 doesn't begin with 1. A table
            // without such crates passes.
            var stages = things.Select(thing => thing.OpensAt).Where(stage => stage > 0).Distinct().Order().ToList();
            if (!stages.SequenceEqual(Enumerable.Range(1, stages.Count)) || stages.Count > MergeProgressBar.Stages)
                yield return new("merge/tables.json", board,
                    $"the crates open with the stages 1, 2, 3 and so on to {MergeProgressBar.Stages} at most, without a gap.");
        }

        // Chain 0, tier 2 counted from 0, and one of it: that is a single "A3". Only the very
        // first wish is bound to this, and a second thing in it would break the lesson, too.
        if (Asks(content.RowsOf<MergeOrderInfoCollection>().First()) is not [(0, 2, 1)])
            yield return new("merge/orders.json", "rounds", "the first wish is \"A3\", for the lesson makes just that.");
    }

    /// <summary>
    /// The three numbers are matched by place in the pattern for the first wish, so their order
    /// here must stay as it is.
    /// </summary>
    private static List<(int Chain, int Tier, int Count)> Asks(ContentRow order) =>
        [.. order.Json["MergeOrderItemInfos"]!.AsArray()
            .Select(ask => ((int)ask!["RecipeIndex"]!, (int)ask["TierNo"]!, (int)ask["RequiredCount"]!))];

    /// <summary>
    /// A missing list counts as an empty one. Week relies on that when it passes on the steps of a
    /// chain that it may not have found.
    /// </summary>
    private static IEnumerable<int> Numbers(JsonNode? list) => list?.AsArray().Select(number => (int)number!) ?? [];
}
