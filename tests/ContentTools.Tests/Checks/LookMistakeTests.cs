/*
 * Proves that the checker notices what players would miss on the screen or in the sound: absent
 * texts and pictures, bad values in the rows that build map items, unreadable sounds and movements
 * that can't be made. The rows go through ContentCopy.Expect, which changes or deletes one file,
 * runs ContentCheck, looks for the expected words and puts the file back. Texts and sounds are
 * also compared with what the program's code asks for, so some rows change a small Window.cs
 * inside the copy. The last test adds a file instead, and has to remove it itself.
 */
namespace BrindleCove.ContentTools.Tests.Checks;

/// <summary>
/// The shared copy holds real files only where something may be changed. The pictures and the
/// program's own folders are links to the originals, so a row must not name a file below them:
/// Change would write through the link. To test a missing picture, the rows misspell its name in a
/// table instead. Of the code, ../src/Game/Window.cs is a file of the copy, and its two calls, one
/// for a text and one for a sound, hold what the rows replace.
/// </summary>
public sealed class LookMistakeTests(ContentCopy content) : IClassFixture<ContentCopy>
{
    /// <summary>
    /// The rows for farm buildings and beds, kept apart from generated-map-items.json. When an item
    /// has no row at all, the message carries that general file name, as for
    /// FarmBuilding-Flowerbed; when a row is there but wrong, the expected words begin with the
    /// item itself. Names are compared with their capitals, so "FlowerBed" doesn't stand in for
    /// "Flowerbed", nor "Plum" for "plum".
    /// </summary>
    private const string Farms = "bundles/generated-map-items.farms.json";

    /// <summary>
    /// A null text deletes the whole file, and the restorer writes it anew afterwards; the rows for
    /// missing sounds use this, and their messages tell what would have played them. Otherwise the
    /// first match is replaced, and its quotes decide what is hit: in animal-thumbnails.json,
    /// "Goat" with both quotes, "Goat_Portrait and "GoatT pick three different names. Where the
    /// text is just {, a new entry is put at the start of the file's object. Some mistakes appear
    /// away from the edit: once beet-pot is replaced in tavern-food-images.json, the message names
    /// the picture beet-pot.svg.
    /// </summary>
    [Theory]
    // Texts and pictures
    [InlineData("texts/en/places.json", "\"animal.Goat\"", "\"animal.Gaot\"", "the text \"animal.Goat\" is missing")]
    [InlineData("texts/de/goods.json", "\"Holz\"", "\"animal.Goat\"", "texts/de: error: res.30.name: \"animal.Goat\" is a key itself")]
    [InlineData("collections/GoldPassEvents.json", "\"SeasonChest\"", "\"SeasonChst\"",
        "goldpass-thumbnails.json: error: SeasonChst: this picture is missing")]
    [InlineData("texts/en/levels.json", "\"building.Cowshed.more\"", "\"building.Cowshed.room\"",
        "building.Cowshed.more: this text is missing")]
    [InlineData("texts/en/letters.json", "\"letter.logbook\"", "\"letter.logbok\"", "the text \"letter.logbook\" is missing")]
    [InlineData("../src/Game/Window.cs", "settings.title", "settings.titel", "ui.popup.settings.titel: Window.cs asks for this text")]
    [InlineData("../src/Game/Window.cs", "ui.popup.settings.title", "rain.title", "rain.title: Window.cs asks for this text")]
    [InlineData("texts/en/features.json", "feature.unlock.popup.desc.Mine", "feature.unlock.popup.desc.Mien",
        "feature.unlock.popup.desc.Mine: this text is missing")]
    [InlineData("../src/Game/Window.cs", "ui.popup.settings.title", "inventory.popup.sel", "inventory.popup.sel: Window.cs asks for this")]
    [InlineData("texts/de/goods.json", "\"res.30.name\"", "\"res.31.name\"", "texts/de: error: res.30.name")]
    [InlineData("texts/en/tale-library.json", "quest.2044.story", "quest.2044.tale",
        "texts/en: error: quest.2044.story: this text is missing")]
    [InlineData("texts/en/workshops.json", "workshop.better.Sawmill", "workshop.better.Sawmil",
        "texts/en: error: workshop.better.Sawmill: this text is missing")]
    [InlineData("texts/en/winds.json", "winds.3003.effect", "winds.3004.effect",
        "texts/en: error: winds.3003.effect: this text is missing")]
    [InlineData("texts/en/animals.json", "animals.life.Goat", "animals.life.Gaot",
        "texts/en: error: animals.life.Goat: this text is missing")]
    [InlineData("texts/de/goods.json", "\\nFür den Markt.", "", "it doesn't say what the goods are for")]
    [InlineData("texts/en/goods.json", "the spinnery and the pottery", "the spinnery and the wishing well",
        "res.20.info: \"Wishing well\" doesn't ask for these goods")]
    [InlineData("resources/PartialTranslations/Languages.json", "\"de\"", "\"fr\"", "no texts in content/texts/fr")]
    [InlineData("resources/PartialTranslations/Languages.json", "\"de\"", "\"pl\"", "pl: who leaves it for another can't come back")]
    [InlineData("resources/PartialTranslations/Languages.json", "\"de\"", "\"ru\"", "ru: players can't choose it, because nothing makes")]
    [InlineData("resources/TextColorInfos/TextColorInfos.json", "{", "{ \"redColor\": \"#d23f4\"",
        "TextColorInfos.json: error: can't be read: No colour: \"#d23f4\"")]
    [InlineData("bundles/limit-animal-thumbnails.json", "\"Cowshed\"", "\"Goatshed\"", "Cowshed: this picture is missing")]
    [InlineData("texts/de/merge.json", "Es kommen: [[amount]]", "Es kommen: [[Menge]]",
        "merge.hen.awake: it must hold the same [[values]] as \"Lays by herself. To come: [[amount]]\"")]
    [InlineData("bundles/animal-thumbnails.json", "\"Goat\"", "\"Gaot\"", "Goat: this picture is missing")]
    [InlineData("bundles/animal-thumbnails.json", "\"Goat_Portrait", "\"Gaot_Portrait", "Goat_Portrait_Thumbnail: this picture is missing")]
    [InlineData("bundles/animal-thumbnails.json", "\"GoatT", "\"GaotT", "GoatThumbnail: this picture is missing")]
    [InlineData("bundles/expedition-icon-atlas.json", "Thumbnail_BramsDen", "Thumbnail_BramDen",
        "Thumbnail_BramsDen: this picture is missing in")]
    [InlineData("bundles/map-hud-icons.json", "Quest_BramsDen", "Quest_BramDen", "ThumbnailQuest_BramsDen: this picture is missing")]
    [InlineData("bundles/feature_unlock_thumbnails.json", "Feature_Mine", "Feature_Mien", "Feature_Mine: this picture is missing")]
    [InlineData("bundles/furnace-progress-end-icons.json", "Campfire", "Campfyre", "Campfire: this picture is missing")]
    [InlineData("texts/en/furnaces.json", "furnace.soon.Campfire", "furnace.soon.Campfyre",
        "texts/en: error: furnace.soon.Campfire: this text is missing")]
    [InlineData(Farms, "\"FarmBuilding-Flowerbed\"", "\"FarmBuilding-FlowerBed\"",
        "generated-map-items.json: error: FarmBuilding-Flowerbed: the game can't make it without a row here")]
    [InlineData("collections/TreeFarmBeds.json", "\"Type\": \"TreeFarmBed\"", "\"Type\": \"Trellis\"",
        "generated-map-items.json: error: TreeFarmBed-Trellis: the game can't make it without a row here")]
    [InlineData(Farms, "\"80\": \"wheat\"", "\"81\": \"wheat\"", "FarmBuilding-Farmbed: 80 grows here, and nobody would see it")]
    [InlineData(Farms, "\"602\": \"plum\"", "\"602\": \"plumb\"", "TreeFarmBed-TreeFarmBed: there is no picture \"plumb-empty\"")]
    // Also where the disk takes it for the right one
    [InlineData(Farms, "\"602\": \"plum\"", "\"602\": \"Plum\"", "TreeFarmBed-TreeFarmBed: there is no picture \"Plum-empty\"")]
    [InlineData(Farms, ", \"goat-tired\"", "", "AnimalBuilding-Cowshed: its \"animals\" need four pictures for \"Goat\"")]
    [InlineData("bundles/building-thumbnails.json", "world/coop", "world/coup", "no picture \"world/coup\"")]
    [InlineData("bundles/building-thumbnails.json", "world/coop", "wrold/coop", "no picture \"wrold/coop\"")]
    [InlineData("collections/DecorationItems.json", "\"TemplateName\": \"FoxLantern\"", "\"TemplateName\": \"FoxLight\"",
        "DecorationItem_FoxLight_2001: the game can't make it without a row here")]
    [InlineData("collections/Invitations.json", "\"fenn-talk\"", "\"fen-talk\"", "invitation.fish: there is no portrait \"fen-talk\"")]
    [InlineData("bundles/building-thumbnails.json", "world/coop", "characters/maren/front", "no picture \"characters/maren/front\"")]
    [InlineData("collections/FoundLetters.json", "sketch-tent", "sketch-tint", "Item CampTent: there is no drawing \"sketch-tint\"")]
    [InlineData("bundles/generated-map-items.json", "\"bits\": \"clay\"", "\"bits\": \"mud\"",
        "Rock-ClayBank: its \"bits\" must be one of")]
    [InlineData("bundles/generated-map-items.quarters.json", "\"quake\": true", "\"quake\": \"true\"",
        "its \"quake\" must be true or false, without quotes")]
    [InlineData("bundles/generated-map-items.library.json", "\"top\": 13", "\"top\": \"13\"",
        "DecorationSlot-BookStand: its \"top\" must be a number, without quotes")]
    [InlineData("bundles/generated-map-items.json", "\"remains\": \"sail-tree\"", "\"remains\": [\"sail-tree\", \"left-boot\"]",
        "Other-TangledSail: its \"remains\" must be a single name")]
    [InlineData(Farms, "\"tree-bed\"", "[\"tree-bed\", \"garden-bed\"]", "TreeFarmBed-TreeFarmBed: its \"picture\" must be a single name")]
    [InlineData("bundles/generated-map-items.json", "MapItem.Lighthouse", "MapItem.Lighthose", "Lighthouse: its \"use\" must be one of")]
    [InlineData("bundles/generated-map-items.json", "\"nightLooks\": [\"\", ", "\"nightLooks\": [",
        "Lighthouse: its \"nightLooks\" need one for each")]
    [InlineData("bundles/generated-map-items.json", "\"ship-3\", ", "",
        "SailBuilding-Sail: after the wreck its \"stages\" must be ship, ship-2")]
    [InlineData("bundles/generated-map-items.json", "Gift-Doorstep", "Gift-Dorstep",
        "RestorableBuilding-Jetty: there is no \"Gift-Dorstep\" that could be its \"gift\"")]
    [InlineData("bundles/generated-map-items.json", "\"mender\"", "\"mendor\"", "nobody reads \"mendor\"")]
    [InlineData("bundles/generated-decoration-items.library.json", "cs_2046_again", "cs_2046_agian",
        "generated-decoration-items.library.json: error: DecorationItem_KeepersBook_2006: there is no \"cs_2046_agian\"")]
    [InlineData("bundles/generated-decoration-items.library.json", ", \"quest\": 2046", "",
        "DecorationItem_KeepersBook_2006: its \"quest\" is missing")]
    [InlineData("bundles/generated-decoration-items.library.json", ", \"picture\": \"overdue-stamp\"", "",
        "DecorationItem_OverdueStamp_2014: its \"picture\" is missing")]
    [InlineData(Farms, "\"places\"", "\"plaecs\"", "AnimalBuilding-Poultry: its \"places\" is missing")]
    [InlineData("bundles/generated-map-items.quarters.json", "\"ringFor\": \"LensShard\", ", "",
        "DecorationSlot-LampStand: its \"ringFor\" is missing")]
    [InlineData("bundles/generated-map-items.den.json", "\"seconds\": 900", "\"seconds\": 0",
        "TimerMapItem-TideChest: its \"seconds\" must be a whole number above 0")]
    [InlineData("bundles/generated-map-items.den.json", "\"radius\": 3", "\"radius\": 2.5",
        "DynamiteMapItem-PowderKeg: its \"radius\" must be a whole number above 0")]
    [InlineData("bundles/generated-map-items.fair.json", "\"moves\"", "\"move\"", "NutFurnace: its \"moves\" is missing")]
    [InlineData("texts/en/landmarks.json", "building.Jetty.use", "building.Jety.use",
        "texts/en: error: building.Jetty.use: this text is missing")]
    [InlineData("texts/en/hud.json", "[[amount]] to", "[[amout]] to", "hud.experience.detail: nobody fills [[amout]]")]
    [InlineData("bundles/generated-map-items.den.json", "\"weather\": \"None\"", "\"weather\": \"Nine\"",
        "Den: its \"weather\" must be one of None, Rainy, Snowy")]
    [InlineData("texts/en/places.json", "{", "{ \"nobody.asks\": \"Me\",", "nobody.asks: nobody reads this text")]
    [InlineData("settings/cave.json", "{", "{ \"Nobody.Asks\": 1,", "Nobody.Asks: nothing reads this setting")]
    [InlineData("bundles/tavern-food-images.json", "icons/beet-pot", "icons/wood", "content/art/icons/beet-pot.svg: error")]
    // Sounds and movements
    [InlineData("sounds/effects/mapItemClear_Rock.txt", null, null, "mapItemClear_Rock: Clearing a Rock plays this sound")]
    [InlineData("sounds/effects/GoatSelect.txt", null, null, "GoatSelect: Touching a Goat plays this sound")]
    [InlineData("sounds/effects/Select.txt", null, null, "Select: Touching an empty place in a pen plays this sound")]
    [InlineData("sounds/effects/waterUsed.txt", null, null, "waterUsed: Work in a bed or a pen plays this sound")]
    [InlineData("sounds/effects/harvest.txt", null, null, "harvest: Harvests.cs plays this sound")]
    [InlineData("sounds/effects/barrelFill.txt", null, null, "barrelFill: CargoPortSoundKeys.cs plays this sound")]
    [InlineData("sounds/effects/jigsawComplete.txt", null, null, "jigsawComplete: JigsawPuzzle.cs plays this sound")]
    [InlineData("sounds/effects/encounterHeal.txt", null, null, "encounterHeal: Helping somebody plays this sound")]
    [InlineData("sounds/effects/tabSwitch.txt", "pitch 1500", "pitch H5", "tabSwitch.txt(5): \"H5\" does not begin with a note name")]
    [InlineData("../src/Game/Window.cs", "popupOpen", "popupOpened", "popupOpened: Window.cs plays this sound")]
    [InlineData("collections/Cutscenes.library.json", "\"lastPage\"", "\"night\"", "lastPage: nobody plays this sound")]
    [InlineData("people/people.json", "\"busy\": \"goat-guest-nibbles\"", "\"busy\": \"goat-guest-sings\"",
        "Goat: his picture \"busy\", \"goat-guest-sings\"")]
    [InlineData("people/people.json", "\"figure\": \"Bram\"", "\"figure\": \"Brum\"",
        "Bram: he needs \"pictures\", or a \"figure\": Maren,")]
    [InlineData("bundles/generated-decoration-items.json", "\"joint\": \"sails\"", "\"joint\": \"sail\"",
        "DecorationItem_ToyWindmill_2022: its \"figure\" can't be made: The figure has no joint \"sail\"")]
    [InlineData("bundles/generated-decoration-items.json", "\"path\": \"sails\"", "\"path\": \"sail\"",
        "its \"figure\" can't be made: nothing in it is called \"sail\"")]
    [InlineData("bundles/generated-decoration-items.json", "\"rotation\"", "\"rotates\"", "its \"figure\" can't be made: Requested value")]
    [InlineData("clips/people/BeGlad.json", "\"OutQuad\"", "\"OutQuadd\"", "BeGlad.json: error: the whole file: nobody can move like that")]
    [InlineData("people/people.json", "\"height\": 1.1, ", "", "Goat: he needs a \"height\"")]
    [InlineData("people/people.json", "\"stepSeconds\": 0.45", "\"stepSeconds\": 0", "Goat: his \"stepSeconds\" must be a number above 0")]
    [InlineData("people/people.json", "\"pastime\": \"TurnPage\"", "\"pastime\": \"TurnPages\"", "Folio: there is no clip \"TurnPages\"")]
    [InlineData("people/people.json", "\"Bush\": \"Dig\"", "\"Bush\": \"Walk\"", "work, Bush: the clip \"Walk\" begins again and again")]
    [InlineData("people/people.json", "\"Bush\": \"Dig\"", "\"Bsh\": \"Dig\"", "work, Bush: nobody knows how")]
    [InlineData("bundles/generated-map-items.farms.json", "[\"coop-0\", \"coop\"]", "[\"coop\"]",
        "AnimalBuilding-Poultry: it has 1 \"stages\" and needs 2")]
    public void A_mistake_is_named_with_its_place(string file, string? text, string? wrong, string expected) =>
        content.Expect(file, text, wrong, expected);

    /// <summary>The game looks for the next number, and stops where there is none.</summary>
    [Fact]
    public void A_tune_behind_a_gap_in_the_numbers_is_named()
    {
        // Folders belongs to the copy, so the new tune is written there and not among the game's
        // own sounds. Expect gets the same place as sounds/music below the copied sources; both
        // paths must lead to one file, or Change would find nothing to read.
        var music = Path.Combine(content.Folders.Sounds, "music");
        // The number must leave a gap: cove_2 exists, and cove_4 is out of reach only while there
        // is no cove_3. The game would look for 3, find nothing and stop before it came to 4. If
        // the music grows by a third tune, 4 becomes the next number and is played, so this test
        // then needs a higher one.
        var late = Path.Combine(music, "cove_4.txt");
        // A copy of a tune that the game already has is as readable as the tune itself, so the
        // complaint to expect is about the number and not about the notes. File.Copy doesn't
        // overwrite here: it throws if there is a cove_4.txt already, and the test then fails
        // before the checker runs.
        File.Copy(Path.Combine(music, "cove_2.txt"), late);
        // The file has to exist before this call, because Change reads it first and keeps its
        // content for the restorer. The mistake comes from the presence and the name of the file;
        // Expect serves here to run the checker and to search its messages. When it returns, the
        // restorer has written the file once more, so the tune is still there.
        content.Expect("sounds/music/cove_4.txt", "", "", "cove_4: nobody plays this sound");
        // Restoring only writes a text back and never removes a file, so the added tune must be
        // deleted here. Deleting it earlier would fail, as Expect needs to read it. Left in place,
        // the tune would stay a mistake in the copy that the other rows of this class share, until
        // ContentCopy.Dispose removes the whole folder.
        File.Delete(late);
    }
}
