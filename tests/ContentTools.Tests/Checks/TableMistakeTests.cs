/*
 * Proves that a mistake in the game's content is reported with the right message and place. A long
 * table of cases gives a file, a piece of its text, a wrong piece to stand in its stead and some
 * words the report must hold. One method passes each case on to Expect of the shared ContentCopy,
 * which does the actual work. The other test needs a file that isn't there yet, so it writes one
 * into the source folder of that copy first and deletes it afterwards. Both tests use the same
 * folders, so what one of them leaves behind is there for the next.
 */
namespace BrindleCove.ContentTools.Tests.Checks;

/// <summary>
/// xUnit makes one ContentCopy for this class and hands that same object to a new instance of the
/// class for each row and for the single test. Tests of one class run one after another, which is
/// what lets them change files in shared folders; in another class with its own IClassFixture, rows
/// would get a separate copy and could run at the same time as these. The fixture is owned by
/// xUnit, so nothing here disposes of it. A change that a test makes on disk by itself, without
/// Expect, has to be undone by that test.
/// </summary>
public sealed class TableMistakeTests(ContentCopy content) : IClassFixture<ContentCopy>
{
    /// <summary>
    /// The paths are constants because attribute arguments must be known at compile time; a static
    /// readonly field wouldn't do. They are relative to the source folder and use forward slashes.
    /// The three rows with this path show two kinds of failure. A misspelt key is reported by its
    /// own name, "EnergyRequirment". A value of the wrong kind is reported for the table as
    /// "MapItems*.json", not for the one file that was changed, because a table may be spread over
    /// several parts. "6" in quotes is refused just as "six" is: a text that looks like a number
    /// doesn't count as one.
    /// </summary>
    private const string Items = "collections/MapItems.json";
    /// <summary>
    /// Many rows change this file, and most expect the id of the package in the message, even where
    /// the package itself can't be read: "id": "101" is still reported as id 101. Where a row
    /// empties a list, it moves the old entries to a key of another name, as in "items": [],
    /// "item": [, so that the brackets still match and the rule is tested, not the JSON syntax. Six
    /// empty items put before those already there make at least seven, one above the 6 a buyer is
    /// shown. With "packages" itself misspelt, no single package can be named, and the message
    /// names content/server.
    /// </summary>
    private const string Packages = "server/packages.json";
    /// <summary>
    /// Two of the rows with this path look alike but fail at different steps. "Ice" turned into
    /// "Rock" can still be read, so the complaint comes from comparing tables: a week asks for the
    /// theme Ice, and it is gone. "Ice" turned into "Icy" isn't a theme that can be read, so the
    /// message gives the file with a position, (28), and no rule about weeks is named. That row
    /// depends on the layout of the file: adding or removing lines before that theme means the 28
    /// here must change with it.
    /// </summary>
    private const string Themes = "merge/MergeThemeInfoCollection.json";

    /// <summary>
    /// Each row is a test of its own. Its text must be spelt as in the file, spaces included; one
    /// row even spans a line break and its indentation. One change can cause several findings, so
    /// some changes come twice with different expectations: 4 for "NumberOfRewardsNeeded" gives
    /// both "9 cards can't be shared among 4 kinds", as 9 / 4 leaves 1, and the limit of 3 faces.
    /// The place reported may be another file: 40 for "Clan.Max.Request.Amount" is within 1 to 60,
    /// but then "AskFor" in company/clans.json no longer agrees. Raw strings keep the backslashes
    /// that JSON inside JSON needs.
    /// </summary>
    [Theory]
    // What can't be read
    [InlineData("collections/SpeechBubbles.json", null, null, "SpeechBubbles.json: error: the whole file")]
    [InlineData(Items, "\"EnergyRequirement\": 6", "\"EnergyRequirment\": 6", "EnergyRequirment")]
    [InlineData(Items, "\"EnergyRequirement\": 6", "\"EnergyRequirement\": \"six\"", "MapItems*.json: error: can't be read")]
    [InlineData(Items, "\"EnergyRequirement\": 6", "\"EnergyRequirement\": \"6\"", "MapItems*.json: error: can't be read")]
    [InlineData("collections/BuffExchangeInfos.json", "\"Value\": 0.34", "\"Value\": \"0,34\"",
        "BuffExchangeInfos.json: error: can't be read")]
    [InlineData("collections/ExperienceTargets.json", "\"Experience\": 150", "\"Experience\": 0", "Level 2")]
    [InlineData("collections/ResourceItems.json", "\"Type\": 40,", "\"Type\": 40, \"GemValue\": 0.5,", "Type 40: \"GemValue\" must be 0")]
    // The cave
    [InlineData("collections/HeistInfos.json", "\"NumberOfRewardsNeeded\": 3", "\"NumberOfRewardsNeeded\": 4",
        "9 cards can't be shared among 4 kinds")]
    [InlineData("collections/HeistInfos.json", "\"NumberOfRewardsNeeded\": 3", "\"NumberOfRewardsNeeded\": 4",
        "Type Default: the cards have faces for no more than 3 kinds")]
    [InlineData("collections/HeistInfos.json", "\"GridHeight\": 3", "\"GridHeight\": 4",
        "Type Default: there is room for 3 × 3 cards")]
    [InlineData("collections/HeistInfos.json", "\"RewardInfos\": [", "\"RewardInfos\": [] }, { \"RewardInfos\": [",
        "Type Default: \"RewardInfos\" names fewer kinds")]
    [InlineData("collections/HeistInfos.json", "\"MaxLevel\": 9999", "\"MaxLevel\": 100", "Type Default: no gifts are meant for level 101")]
    [InlineData("collections/RewardedAds.json", "{ \"t\": 3, \"st\": 810, \"v\": 1 }, ", "", "must name 3/810, too")]
    [InlineData("collections/GameBuildings.json", "\"UnlockLevel\": 22", "\"UnlockLevel\": 18", "EchoCave: \"UnlockLevel\" must be 22")]
    [InlineData("collections/CascadeEvents.song.json", "\"LevelRequirement\": 18", "\"LevelRequirement\": 8",
        "CascadeId echo: it must stand before those of level 14")]
    [InlineData("collections/CascadeEvents.song.json", "\"FeatureType\": \"Slot\"", "\"FeatureType\": \"Merge\"",
        "CascadeId echo: nobody sees its bar while \"table\" lasts")]
    [InlineData("collections/SlotInfoCollection.json", "\"SlotRewardPoolInfos\": [",
        "\"SlotRewardPoolInfos\": [{ \"MinLevel\": 40, \"MaxLevel\": 60, \"SlotRewardInfos\": [] },",
        "\"MinLevel\": one before it counts at some of these levels")]
    [InlineData("collections/SlotInfoCollection.json", "\"st\": 3, \"v\": 1", "\"st\": 1, \"v\": 1",
        "MinLevel 18: each symbol needs a \"Reward\" of its own")]
    [InlineData("collections/SlotInfoCollection.json", "\"DoubleReward\": 0", "\"DoubleReward\": 1",
        "MinLevel 18: three of 4730 open the cards")]
    // Who waits for help
    [InlineData("collections/Encounters.fair.json", "\"StartingHP\": 20", "\"StartingHP\": 0",
        "Type HungryCrab: \"StartingHP\" must be from 0 to \"MaxHP\", and not 0")]
    [InlineData("collections/Encounters.json", "\"PlayerActionType\": \"Heal\",", "", "Type Fox: players can do nothing there")]
    [InlineData("collections/CascadeEvents.song.json", "\"st\": 1290", "\"st\": 1200",
        "CascadeId echo, TrackId song: the game takes its \"TokenType\" away")]
    [InlineData("collections/SlotInfoCollection.json", "\"MinLevel\": 18", "\"MinLevel\": 22", "level 18: some players can call here")]
    [InlineData("collections/SlotInfoCollection.json", "\"MaxLevel\": 9999", "\"MaxLevel\": 100", "level 101: some players can call here")]
    [InlineData("settings/live.json", "\"SpendGain.Slot.Level.Requirement\": 22", "\"SpendGain.Slot.Level.Requirement\": 23",
        "SpendGain.Slot.Level.Requirement: it can't be above \"MysteriousCave.UnlockLevel\", which is 22")]
    // What comes and goes with the calendar
    [InlineData("collections/CascadeEvents.song.json", "\"StartDate\": 1704182400", "\"StartDate\": 1704268800",
        "CascadeEvents.song.json: error: CascadeId echo, TrackId song: it must come and go with \"echoDays\"")]
    [InlineData("collections/CascadeEvents.merge.json", "\"StartDate\": 1704182400", "\"StartDate\": 1704268800",
        "TrackId table-8: it must come and go with \"fair\"")]
    [InlineData("collections/ChainOffers.json", "\"Interval\": 2419200", "\"Interval\": 1209600",
        "Id 1: it must come and go with \"gangway\"")]
    [InlineData("collections/ChainOffers.json", "\"BeginRepeatStage\": 9", "\"BeginRepeatStage\": 12", "Id 1: it never comes")]
    [InlineData("collections/ChainOffers.json", "\"ThemeProperties\": \"\"", "\"ThemeProperties\": \"gold\"",
        "Id 1: its \"ThemeProperties\" must be")]
    [InlineData("collections/ChainOffers.json", "\"ThemeProperties\": \"\"",
        """ "ThemeProperties": "{\"primary_frame\":\"gold\"}" """, "Id 1: its \"ThemeProperties\" say \"gold\" of \"primary_frame\"")]
    [InlineData("collections/ChainOffers.json", "\"ThemeProperties\": \"\"",
        """ "ThemeProperties": "{\"primary_frme\":\"#ffd412\"}" """, "Id 1: its \"ThemeProperties\" say \"#ffd412\" of \"primary_frme\"")]
    [InlineData("collections/BuffEvents.json", "\"BuffEvents\": [",
        "\"BuffEvents\": [{ \"EventID\": 3, \"StartDate\": 0, \"EndDate\": 259200, \"Buffs\": [] },",
        "EventID 1: its \"IncreaseGiftBoxRewards\" would also come while no island is there")]
    [InlineData("collections/BuffEvents.json", "\"EndDate\": 259200", "\"EndDate\": 345600",
        "EventID 1: \"StartDate\" and \"EndDate\" count from the start of \"longWeekend\"")]
    [InlineData("collections/EventInfoCollection.json", "\"QuestId\": 20102, \"MapIndex\": \"Event_SnowglobeIsle\"",
        "\"QuestId\": 20102, \"MapIndex\": \"Event_KiteHill\"", "\"MapIndex\" of quest 20102 must be \"Event_SnowglobeIsle\"")]
    [InlineData("collections/EventInfoCollection.json", "\"QuestId\": 20102", "\"QuestId\": 1137", "the story has a quest 1137, too")]
    [InlineData("collections/EventInfoCollection.json", "\"TemplateName\": \"PancakeReef\"", "\"TemplateName\": \"SnowglobeIsle\"",
        "has the same \"TemplateName\"")]
    // Only its second visit has this gift
    [InlineData("collections/EventInfoCollection.json", "\"Id\": 105, \"Target\": 75", "\"Id\": 105, \"Target\": 130",
        "Id 1: a gift of the visit 1 asks for more tokens than there are")]
    [InlineData("collections/GoldPassEvents.json", "\"Order\": 7,", "\"Order\": 6,", "Id 1: the \"Order\" of its steps must be 0, 1, 2")]
    [InlineData("collections/GoldPassEvents.json", "\"Order\": 7, \"Target\": 5", "\"Order\": 7, \"Target\": 0",
        "Id 1: the \"Target\" of each step after the first")]
    [InlineData("collections/GoldPassEvents.json", "\"FreeRewards\": [{ \"t\": 2, \"st\": 1, \"v\": 80 }]", "\"FreeRewards\": []",
        "Id 1: step 1 has nothing")]
    [InlineData("collections/GoldPassEvents.json", "\"GoldPassRewards\": []", "\"GoldPassRewards\": [{ \"t\": 3, \"st\": 30, \"v\": 1 }]",
        "Id 1: its \"GoldPassRewards\" are of more than 8 kinds")]
    [InlineData("collections/GoldPassEvents.json", "\"DecorationStage\": 10", "\"DecorationStage\": 11",
        "Id 1: \"DecorationStage\" must be")]
    [InlineData("collections/GoldPassThemes.json", "\"TokenIcon_1\"", "\"TokenIcon_9\"", "Id 2: there is no picture \"TokenIcon_9\"")]
    [InlineData("collections/PeriodicQuestEvents.json", "\"QuestId\": 21005", "\"QuestId\": 21001",
        "Id 1, day 1: two of its quests have one \"QuestId\"")]
    [InlineData("collections/PeriodicQuestEvents.json", "\"EndDate\": 172800", "\"EndDate\": 129600",
        "Id 1: its \"QuestGroups\" must follow each other")]
    [InlineData("collections/PeriodicQuestEvents.json", "\"ThumbnailName\": \"Quest_Tree\",",
        "\"ThumbnailName\": \"Quest_Tree\", \"Requirements\": { \"KeyList\": [\"MinLevel\"], \"ValueList\": [\"17\"] },",
        "Id 1, day 1: in set 1 a quest without \"MinLevel\" must come last")]
    // A quest that comes on another day, too
    [InlineData("collections/PeriodicQuestEvents.json", "172800,\n          \"QuestSetList\": [",
        "172800, \"QuestSetList\": [{ \"QuestList\": [{ \"QuestId\": 21001, \"Tasks\": [{ \"Type\": \"Sing\" }] }] }, ",
        "QuestId 21001, TaskId 0: \"Sing\" is no type of task")]
    // The shop
    [InlineData(Packages, "\"standard\"", "\"standrad\"", "id 101: it is never sold, for the shop can't read it. ")]
    [InlineData(Packages, "\"id\": 101", "\"id\": \"101\"",
        "id 101: it is never sold, for the shop can't read it. \"101\" must be a number")]
    [InlineData(Packages, "\"amount\": 1.99", "\"amount\": \"1.99\"",
        "id 101: it is never sold, for the shop can't read it. \"1.99\" must be a number")]
    [InlineData(Packages, "\"creditType\": \"add\", ", "", "id 101: it is never sold, for the shop can't read it. creditType")]
    [InlineData(Packages, "\"PopupName\": \"GiftPopup\"", "\"PopupName\": \"BasketPopup\"",
        "id 161: its \"PopupName\" must be GiftPopup")]
    [InlineData(Packages, "\"operator\": \"gte\"", "\"operator\": \"ge\"",
        "id 141: the \"operator\" of its \"BasketLevel\" must be eq or neq or")]
    [InlineData(Packages, "\"operator\": \"in\"", "\"operator\": \"eq\"", "the \"operator\" of its \"FinishQuests\" must be in or nin or")]
    [InlineData(Packages, "\"type\": \"BasketLevel\"", "\"type\": \"ExchangeData\"", "id 141: nobody would ever get it: the \"field\"")]
    [InlineData(Packages, "\"type\": \"BasketLevel\"", "\"type\": \"ExchangeData\", \"field\": \"gems\"",
        "id 141: nobody would ever get it: the \"field\"")]
    [InlineData(Packages, "\"BasketLevel\"", "\"basketLevel\"", "id 141: nobody would ever get it")]
    [InlineData(Packages, "\"LostParcel\"", "\"LostParcle\"", "Type OfferItem, SubType LostParcel: nothing is in it")]
    [InlineData(Packages, "{\"type\": \"4\", \"code\": \"1\"}", "{\"type\": \"4\", \"code\": \"9\"}",
        "whoever buys it would get nothing for")]
    [InlineData(Packages, "{\"type\": \"4\", \"code\": \"1\"}", "{\"type\": \"8\", \"code\": \"3004\"}",
        "whoever buys it would get nothing for")]
    [InlineData(Packages, "\"value\": \"2009\"", "\"value\": \"2209\"",
        "the \"value\" of its \"FinishQuests\" must be quests")]
    [InlineData(Packages, "\"value\": 29", "\"value\": \"ten\"",
        "the \"value\" of its \"BasketLevel\" must be a whole number")]
    [InlineData(Packages, "\"gems_130\"", "\"gems_50\"", "id 102: another package has its \"referenceId\"")]
    [InlineData(Packages, "\"category\": \"Gem\"", "\"category\": \"Gems\"", "id 101: nobody would ever see it")]
    [InlineData(Packages, "\"testGroups\"", "\"testGroup\"", "id 101: it is never sold without \"testGroups\"")]
    [InlineData(Packages, "\"items\": [", "\"items\": [], \"item\": [", "id 101: it is never sold without \"items\"")]
    [InlineData(Packages, "\"items\": [", "\"items\": [{}, {}, {}, {}, {}, {}, ", "id 101: whoever buys it is shown no more than 6")]
    [InlineData(Packages, "\"amount\": 1.99", "\"amount\": 0", "id 101: it is never sold without a \"vendorItemId\" and a price in USD")]
    [InlineData(Packages, "brindlecove.gems_130", "brindlecove.gems_50", "id 102: another package has its \"vendorItemId\"")]
    [InlineData(Packages, "\"prices\": [{\"amount\": 40,", "\"prices\": [], \"price\": [{\"amount\": 40,",
        "id 131: everybody would get it for nothing")]
    [InlineData(Packages, "\"amount\": 40,", "\"amount\": 0,", "id 131: nobody can pay")]
    [InlineData(Packages, "\"cycle\": \"island\"", "\"cycle\": \"isle\"", "id 151: it is never sold")]
    [InlineData(Packages, "\"cycle\": \"island\"", "\"cycle\": null", "id 151: it never comes")]
    [InlineData(Packages, "\"category\": \"SpecialOffer\",", "\"category\": \"SpecialOffer\", \"cycle\": \"island\",",
        "id 141: only an EventOffer comes and goes with its \"cycle\"")]
    [InlineData(Packages, "\"IsHudOffer\": true, \"ShowInBank\": true", "\"IsHudOffer\": false",
        "id 141: nobody would ever see it without \"IsHudOffer\": true or")]
    [InlineData(Packages, "\"IsHudOffer\": true, \"ShowInBank\": true, \"ActivateCycleTime\": 604800, \"ShowLifeTime\": 0",
        "\"ShowInBank\": true, \"ShowLifeTime\": 60",
        "id 141: its \"ShowLifeTime\" has no effect without")]
    [InlineData(Packages, "\"gems-1\"", "\"gems-many\"", "there is no \"gems-many\" that could be its \"Icon\"")]
    [InlineData(Packages, "[{\"order\": 0, \"eventId\": 1}]", "[]", "id 181: it lies on no gangway")]
    [InlineData(Packages, "\"eventId\": 1", "\"eventId\": 2", "id 181: it lies on no gangway")]
    [InlineData(Packages, "\"IsHudOffer\"", "\"IsHudOffre\"", "id 141: nobody reads its attribute \"IsHudOffre\"")]
    [InlineData(Packages, "\"Cooldown\": 259200", "\"Cooldown\": \"3 days\"", "it is never sold, for its \"Cooldown\" can't be \"3 days\"")]
    [InlineData(Packages, "\"referenceId\": \"gangway_0\",", "\"referenceId\": \"gangway_0\", \"maxOrdersUser\": 1,",
        "id 181: a gangway counts its steps")]
    [InlineData(Packages, "\"maxOrdersUser\": 1", "\"maxOrdersUser\": 2", "id 121: its card goes by \"BuyLimit\"")]
    [InlineData("collections/RewardPacks.live.json", "\"Leaderboard.Reward.Gold\", \"Rewards\": [{ \"Probability\": 100",
        "\"Leaderboard.Reward.Gold\", \"Rewards\": [{ \"Probability\": 50", "Name Leaderboard.Reward.Gold: the board shows it")]
    [InlineData(Packages, "\"basket-garden\"", "\"basket-gardn\"", "that could be its \"OfferSpecialSprite\"")]
    [InlineData("collections/StoryQuests.json", "{ \"t\": 3, \"st\": 160, \"v\": 6 }", "{ \"t\": 8, \"st\": 3004, \"v\": 6 }",
        "QuestId 21: {\"t\":8,\"st\":3004,\"v\":6} doesn't exist")]
    [InlineData("collections/StoryQuests.json", "{ \"t\": 3, \"st\": 160, \"v\": 6 }", "{ \"st\": 160, \"v\": 6 }",
        "QuestId 21: {\"st\":160,\"v\":6} needs")]
    [InlineData("collections/StoryQuests.json", "{ \"t\": 3, \"st\": 160, \"v\": 6 }", "{ \"t\": 0, \"st\": 160, \"v\": 6 }",
        "QuestId 21: {\"t\":0,\"st\":160,\"v\":6} doesn't exist")]
    [InlineData("collections/DecorationItems.json", "\"MapIndex\": \"TreasureIsland\"", "\"MapIndex\": \"Base\"",
        "Id 2001: nobody would ever get it")]
    // The neighbours
    [InlineData("company/clans.json", "\"Members\": 24,", "\"Members\": 24", "company/clans.json(3)")]
    [InlineData("company/clans.json", "\"Members\": 24", "\"Member\": 24", "company/clans.json: error: Lantern Row: a clan has one to 30")]
    [InlineData("company/clans.json", "\"First\": 24", "\"First\": 23", "The Long Breakfast: nobody lives in two clans")]
    [InlineData("company/clans.json", "\"Number\": 2,", "\"Number\": 1,", "The Long Breakfast: every clan has a \"Number\" of its own")]
    [InlineData("company/clans.json", "\"Friend\": 402", "\"Friend\": 401", "The Long Breakfast: its \"Friend\" must be from 401 to 500")]
    [InlineData("company/clans.json", ", \"Weeks\": 48", "", "Lantern Row: \"Weeks\" must be a whole number")]
    [InlineData("company/clans.json", "\"Country\": \"\", ", "", "Lantern Row: \"Country\" must be a text")]
    [InlineData("company/people.json", "\"st\": 1200, \"v\": 1", "\"st\": 1200, \"v\": 3", "Pocket Plum: his gift must be")]
    [InlineData("company/people.json", "\"Avatar\": 511", "\"Avatar\": 9", "Wick: there is no avatar 9")]
    // The backend doesn't know those of the merge table
    [InlineData("company/people.json", "\"Avatar\": 511", "\"Avatar\": 533", "Wick: there is no avatar 533")]
    [InlineData("company/people.json", "\"Count\": 500", "\"Count\": 402", "Number 403: everybody has a number of his own, from 1 to 402")]
    [InlineData("company/people.json", "\"People\"", "\"Peeple\"", "company/people.json: error: People: the list is missing")]
    [InlineData("company/people.json", "406, 407", "4060, 407", "Newcomers: it must name somebody, and only people from 401 to 500")]
    [InlineData("company/words.en.json", "\"Greeting\":", "\"Greetings\":", "company/words.en.json: error: Greeting: the list is missing")]
    [InlineData("company/people.json", "\"Tinkering\"", "\"Thinking\"", "Voices: nobody speaks like \"Thinking\"")]
    [InlineData("company/tasks.json", "\"Until\": 540000", "\"Until\": 0", "Pace: \"Until\" must be above 0")]
    [InlineData("company/tasks.json", "\"RestAt\": 554400", "\"RestAt\": 0", "Pace: \"RestAt\" can't be before")]
    [InlineData("company/tasks.json", "\"Gifts\": [", "\"Gifts\": [[], ", "Gifts: each holds one to 3 things")]
    [InlineData("company/tasks.json", "\"st\": 1210", "\"st\": 1299", "Gifts: {\"t\":3,\"st\":1299,\"v\":1} doesn't exist")]
    [InlineData("company/tasks.json", "[\"ResourceItemType\"]", "[\"ResourceType\"]",
        "Id 1: CraftResourceItem takes exactly these parameters: ResourceItemType")]
    [InlineData("company/tasks.json", "\"KeyList\": [], \"ValueList\": []", "", "Id 9: \"TaskParameters\" must have")]
    [InlineData("company/tasks.json", "\"Id\": 2,", "\"Id\": 1,", "Id 1: every task has an \"Id\" of its own")]
    [InlineData("company/tasks.json", "\"CraftResourceItem\"", "\"HaveResourceItem\"", "Id 1: the backend can't read HaveResourceItem")]
    [InlineData("company/clans.json", "\"Rhythm\"", "\"Rythm\"", "company/clans.json: error: Rhythm: it is missing")]
    [InlineData("company/clans.json", "\"OpenAsks\"", "\"OpenAks\"",
        "company/clans.json: error: Rhythm: \"OpenAsks\" must be a whole number")]
    [InlineData("company/clans.json", "\"Chat\": 240", "\"Chat\": \"240\"", "Rhythm: \"Chat\" must be a whole number")]
    [InlineData("company/clans.json", "\"Pause\": [8, 20]", "\"Pause\": [8]", "Rhythm: \"Pause\" must be two whole numbers")]
    [InlineData("company/clans.json", "\"Helps\": 20", "\"Help\": 20", "Rhythm.Moderator: \"Helps\" must be a whole number")]
    [InlineData("company/people.json", "\"Evening\": [16, 23]", "\"Evening\": [16]", "Hours: \"Evening\" must be two whole numbers")]
    [InlineData("company/people.json", "[401,", "[\"401\",", "Friends: it must name somebody, and only people from 401 to 500")]
    [InlineData("company/tasks.json", "\"Share\": 0.95", "\"Share\": \"0.95\"", "Pace: \"Share\" must be a number")]
    [InlineData("company/tasks.json", "\"Shares\": 12", "\"Share\": 12", "Keepsakes: \"Shares\" must be a whole number")]
    [InlineData("company/words.en.json", "\"Greeting\": [", "\"Greeting\": [\".. <Greeting>\",",
        "Greeting: an entry begins with this very list")]
    [InlineData("company/words.en.json", "\"fuk\"", "\"<Kin> fuk\"", "Rude: \"<Kin> fuk\" names a list \"Kin\" that isn't known here")]
    [InlineData("company/words.de.json", "\"Grave\": [", "\"Grave\": [\"große Angst\",",
        "words.de.json: error: Grave: \"Angst\" is never heard")]
    [InlineData("company/words.en.json", "\"Grave\": [", "\"Grave\": [\"can't go on\",", "Grave: \"can't\" is never heard")]
    [InlineData("company/words.en.json", "\"Grave\": [", "\"Grave\": [\"hurt my <Kin>s\",", "Grave: \"<Kin>s\" is never heard")]
    [InlineData("company/lines.en.json", "\"Monday\": \"", "\"Monday\": \"[you]! ", "nobody fills a blank here")]
    [InlineData("company/lines.en.json", "\"Still true:", "\"Still true, [you]:", "nobody fills a blank here")]
    [InlineData("company/lines.en.json", "\"I'm sorry. I'm only", "\"[you], I'm only", "nobody fills [you] in \"Grave\", only [good]")]
    [InlineData("company/lines.en.json", "Sorry, I don't know.", "[thing]?", "nobody fills [thing] in \"Question\"")]
    [InlineData("company/lines.en.json", "\"Question\": [", "\"Qestion\": [\"Hm.\"], \"Question\": [",
        "Warm: there is no \"Qestion\"")]
    [InlineData("company/lines.en.json", "\"Monday\":", "\"Moonday\":", "Weekdays: there is no \"Moonday\"")]
    [InlineData("company/lines.en.json", "\"1-1\":", "\"24-12\":", "Dates: no day is called \"24-12\"")]
    [InlineData("company/lines.de.json", "\"1-1\":", "\"01-06\":", "Dates: no day is called \"01-06\"")]
    [InlineData("company/lines.en.json", "Have a look at your quests. They know the way.",
        "Wheat grows quickest, and the mill can always use it.", "Advice: each row needs a \"Say\" of its own, not \"Wheat")]
    [InlineData("company/lines.en.json", "\"About\": [\"do next\"", "\"Abuot\": [\"do next\"", "They know the way.\" needs an \"About\"")]
    [InlineData("company/lines.en.json", "\"Second\":", "\"Last\":", "Others: \"Second\" has no names")]
    [InlineData("company/lines.en.json", "\"do next\"", "\"do  next\"", "Advice: \"do  next\" has a blank too many")]
    [InlineData("settings/company.json", "\"Clan.Max.Request.Amount\": 30", "\"Clan.Max.Request.Amount\": 80",
        "Clan.Max.Request.Amount: a whole number from 1 to 60")]
    [InlineData("settings/company.json", "\"Clan.Max.Request.Amount\": 30", "\"Clan.Max.Request.Amount\": 40",
        "company/clans.json: error: Rhythm: \"AskFor\" must be 40")]
    [InlineData("settings/company.json", "{", "{ \"social.interaction.global.period\": 0,",
        "social.interaction.global.period: a number above 0 is needed")]
    [InlineData("collections/ClanRewardableActions.json", "\"Clan.LevelUp\"", "\"Clan.Level\"",
        "ActionType LevelUp: there is no reward pack \"Clan.Level\"")]
    [InlineData("collections/RewardPacks.company.json", "Clan.LevelUp\", \"Rewards\": [{ \"Probability\": 100",
        "Clan.LevelUp\", \"Rewards\": [{ \"Probability\": 50", "Name Clan.LevelUp: it comes with a clan's news")]
    [InlineData("collections/RewardPacks.live.json", "Comeback-LongTerm-Large", "Comeback-LongTerm-Huge",
        "Name Comeback-LongTerm-Large: the game gives this pack")]
    // The merge table
    [InlineData("merge/orders.json", "\"2B2\"", "\"2B8\"", "\"2B8\" is no wish")]
    [InlineData("merge/orders.json", "[\"A3\"", "[\"A4\"", "the first wish is \"A3\"")]
    [InlineData("merge/orders.json", "[\"A3\", ", "[", "has 7 wishes, and there are 8 customers")]
    [InlineData("merge/orders.json", "\"st\": 1200", "\"st\": 1299", "merge/orders.json: error: customers: {\"t\":3,\"st\":1299")]
    [InlineData("merge/orders.json", "\"thanks\"", "\"thank\"", "Tobo needs three \"thanks\"")]
    [InlineData("merge/orders.json", "\"name\": \"Tobo\"", "\"name\": \"Roon\"", "the table shows tobo, pella,")]
    [InlineData("collections/TileGeneratorCollection.json", "\"DepletionBehavior\": \"Cooldown\"", "\"DepletionBehavior\": \"Clear\"",
        "Id 3: it is used up after one thing")]
    [InlineData("merge/tables.json", "a1   a2   .    1:C2", "a2   a1   .    1:C2", "table-1: the lesson needs")]
    [InlineData("merge/tables.json", "a1   a2   .    1:C2", "=a1  a2   .    1:C2", "table-1: the lesson needs")]
    [InlineData("merge/tables.json", "c2   5:B4", "c2   .    5:B4", "Sand: the table has 6 lines of 8 cells")]
    [InlineData("merge/tables.json", "6:D4 4:P2 3:B3", "7:D4 8:P2 9:B3",
        "table-1: the crates open with the stages 1, 2, 3 and so on to 8 at most")]
    [InlineData(Themes, "\"Theme\": \"Ice\"", "\"Theme\": \"Rock\"", "Theme Ice: a week has this theme")]
    [InlineData(Themes, "\"Theme\": \"Ice\"", "\"Theme\": \"Icy\"", "merge/MergeThemeInfoCollection.json(28)")]
    [InlineData(Themes, "[\"merge/crate-far\"]", "[]", "Theme Sand: each of its three \"LockVisuals\" needs")]
    [InlineData(Themes, "room-sand/room-sand", "merge/room-sand",
        "Theme Sand: there is no picture \"merge/room-sand\"")]
    [InlineData("merge/tables.json", "2:E1", "2:E5", "\"2:E5\" is no cell")]
    [InlineData("collections/MergeEventCollection.json", "\"CascadeTrackId\": \"table-2\"", "\"CascadeTrackId\": \"table_2\"",
        "BoardId table-2: CascadeEvents has no such track")]
    [InlineData("collections/MergeEventCollection.json", "\"CascadeTrackId\": \"table-2\"", "\"CascadeTrackId\": \"table-3\"",
        "BoardId table-3: another week has its \"CascadeTrackId\"")]
    [InlineData("collections/MergeEventCollection.json", "\"CascadeTrackId\": \"table-2\"", "\"CascadeTrackId\": \"table-3\"",
        "TrackId table-2: the table would be shut while it lasts")]
    [InlineData("collections/TileRecipeCollection.json", "[101, 102,", "[101,", "Id 102: it must stand in exactly one chain")]
    [InlineData("collections/TileRecipeCollection.json", "[801, 802,", "[801, 802, 802,", "Id 8: a chain has at most 7 things")]
    [InlineData("collections/TileDefinitionCollection.json", ", \"EvolveId\": 1 }", " }",
        "Id 101: its \"EvolveId\" must name what its bubble leaves")]
    [InlineData("collections/TileCombinerCollection.json", "\"TileId\": 921", "\"TileId\": 991", "Id 1: there is no thing \"991\"")]
    [InlineData("collections/TileGeneratorCollection.json", "\"Id\": 3, \"AutoGenerate\": true", "\"Id\": 3, \"AutoGenerate\": false",
        "Id 3: a thing at the table lays by itself")]
    [InlineData("collections/TileDefinitionCollection.json", "\"Texture\"", "\"Animated\"", "Id 101: nothing moves by itself")]
    [InlineData("collections/TileCombinerCollection.json", "\"InputItems\": [", "\"Cooldown\": 600, \"InputItems\": [",
        "Id 1: \"DepletionBehavior\": \"Cooldown\" and the seconds")]
    [InlineData("collections/TileCombinerCollection.json", "\"InputItems\": [",
        "\"InputItems\": [{ \"TileId\": 1, \"Count\": 1 }, { \"TileId\": 2, \"Count\": 1 }, ", "Id 1: it wants at most 3 kinds")]
    [InlineData("collections/MergeGeneratorInfoCollection.json", "\"ChainOrder\": 6", "\"ChainOrder\": 7",
        "ChainOrder 7: that must be its place in the list")]
    [InlineData("collections/MergeGeneratorInfoCollection.json", "\"ChainOrder\": 6, \"LevelDropTable\": [",
        "\"ChainOrder\": 6, \"LevelDropTable\": [{ \"MergeItemTierProbabilities\": [8, 4, 2, 1, 1] },",
        "BoardId table-1: ChainOrder 6 of MergeGeneratorInfoCollection has more weights")]
    [InlineData("collections/CascadeEvents.merge.json", "\"st\": 1400", "\"st\": 4730", "\"TokenType\" of its track must be the item 1400")]
    [InlineData("collections/CascadeEvents.merge.json", "\"StageInfos\": [", "\"StageInfos\": [{ \"TargetProgress\": 6, \"Rewards\": [] },",
        "BoardId table-1: its track needs 8 stages")]
    [InlineData("collections/Cutscenes.merge.json", "[\"Album1\"]", "[\"Album9\"]",
        "there is no \"Album9\" that could be its \"PuzzleName\"")]
    [InlineData("collections/MiniGames.json", "JigsawAlbum4", "album-4",
        "\"PopupPrefabName\" must be \"JigsawAlbum5\" for the picture album-5.svg")]
    [InlineData("collections/MiniGames.json", "JigsawAlbum4", "JigsawAlbum5", "there is no picture content/art/merge/album/album-5")]
    [InlineData("collections/MiniGames.json", "\"QuestId\": 2256", "\"QuestId\": 2255", "no scene after the quest 2255 shows it")]
    [InlineData("collections/ProfileAvatars.json", "\"Type\": 10,", "\"Type\": 1,", "Type 1: 1 means")]
    [InlineData("collections/ProfileAvatars.json", "\"Type\": 10,", "", "Type 0: 0 means")]
    // A rule that gets no further
    [InlineData("collections/MiniGames.json", "\"PopupPrefabName\": \"JigsawAlbum1\", ", "", "MergeRule: it broke off")]
    [InlineData(Packages, "\"packages\"", "\"package\"", "content/server: error: can't be read: it broke off")]
    public void A_mistake_is_named_with_its_place(string file, string? text, string? wrong, string expected) =>
        content.Expect(file, text, wrong, expected);

    /// <summary>Its rows would be missing in the game, and nothing else may ask for them.</summary>
    [Fact]
    public void A_part_of_a_table_that_is_misnamed_is_named()
    {
        // The missing "s" is the whole mistake. A table may be split into parts that share the
        // start of their names, as CascadeEvents.song.json and CascadeEvents.merge.json do.
        // MapItems.farming.json would fit "MapItems*.json", but MapItem.farming.json doesn't, so
        // its rows would belong to no table. Keep the name wrong when you edit this, and keep it
        // the same as the path given to Expect below. The path is built from the fixture's own
        // source folder, so the file lands in the copy that Expect works with.
        var part = Path.Combine(content.Folders.Sources, "collections", "MapItem.farming.json");
        // The file has to be there before Expect is called, since no row of another file points to
        // it. An empty object is valid JSON, so the complaint is about the name and not about
        // syntax, and it holds no rows that could break some other rule. WriteAllText creates the
        // file or replaces one of that name, but it doesn't create folders: "collections" must
        // already exist in the source folder.
        File.WriteAllText(part, "{ }");
        // Here the mistake is the name of the file, not a piece of its text, so there is nothing
        // to exchange, and the expected words say "the whole file" where other messages name a row
        // or a key. The message begins with the file's own name because there is no table whose
        // name it could give. Compare the first row above, where SpeechBubbles.json is also
        // reported as a whole file.
        content.Expect("collections/MapItem.farming.json", "", "", "MapItem.farming.json: error: the whole file: the game has no table");
        // The source folder outlives this test, because the fixture is shared with the rows above.
        // If the part stayed there, later tests would run on content with a second mistake in it,
        // next to the one they plant themselves. It must come after Expect, which needs the file
        // in place. File.Delete raises no error if the file is already gone, so this line doesn't
        // depend on whether it is still there.
        File.Delete(part);
    }
}
