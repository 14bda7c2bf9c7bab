/*
 * Builds one save and asks IRequirementController about one requirement after another. Put writes
 * islands straight into the saved expeditions, and Check wraps type, sub type, value and parts
 * into a Requirement and names them when the answer is wrong. The order counts: the checks at
 * level 10 come before the level is overwritten.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Moments;
using static BrindleCove.Framework.Content.Bundles.RequirementType;

namespace BrindleCove.Game.Tests.Expeditions;

/// <summary>What of the content a player needs now.</summary>
public sealed class RequirementTests
{
    [Fact]
    public void The_save_tells_which_content_is_needed()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        Put("Base", 1, ExpeditionState.Playing);
        Put("Meadow", 71, ExpeditionState.Completed);
        Put("Event_Snow", 72, ExpeditionState.Activated);
        var now = (int)Timestamp.GetServerTimeInSeconds();
        var (holds, fails) = (new Requirement((int)AlwaysTrue, 0, 0), new Requirement((int)AlwaysFalse, 0, 0));

        Check(true, Level, (int)RequirementSubType.EqualsOrGreaterThan, 10);
        Check(false, Level, (int)RequirementSubType.GreaterThan, 10);
        Check(false, Level, 7, 10);
        game.Get<DataManager>().GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON)!.Level = 0; // as for a new player
        // A saved level of 0 is treated as level 1.
        Check(true, Level, (int)RequirementSubType.EqualTo, 1);
        // Sub type and value are the start and end of a span: the start belongs to it, the end
        // does not, so a span that ends now has passed.
        Check(true, Date, now, now + 1);
        Check(false, Date, now - 1, now);
        // The value is matched with MapOrder: 1 is Playing and 71 Completed, which do not meet it;
        // 72 is Activated and does.
        Check(false, Expedition, 0, 1);
        Check(false, Expedition, 0, 71);
        Check(true, Expedition, 0, 72);
        Check(true, Language, Requirement.HashOf("en"), 0);
        Check(false, Language, Requirement.HashOf("de"), 0);
        // Without parts, AND holds and OR fails, just as All and Any do on an empty list.
        Check(true, AND, 0, 0);
        Check(false, AND, 0, 0, holds, fails);
        Check(false, OR, 0, 0);
        Check(true, OR, 0, 0, fails, holds);

        void Put(string map, int order, ExpeditionState state) =>
            game.Get<DataManager>().GetData<WispExpeditionsData>(WispDataConstants.WISPDATA_KEYWORD_EXPEDITIONS)!.Expeditions[map] =
                new() { MapIndex = map, MapOrder = order, State = (int)state };

        void Check(bool isMet, RequirementType type, int subType, int value, params Requirement[] parts) => Assert.True(
            isMet == game.Get<IRequirementController>().CheckRequirement(new((int)type, subType, value) { SubRequirements = parts }),
            $"{type} {subType} {value}");
    }
}
