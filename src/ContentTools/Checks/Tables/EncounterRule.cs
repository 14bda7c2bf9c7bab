/*
 * Checks each row of the encounter table and yields a mistake for whatever would leave players
 * stuck, paying for nothing or done before they start. The checks of goal and health exclude each
 * other, while those of price, actions and "MetBefore" run regardless, so one encounter can yield
 * up to four mistakes.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Encounters;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Whoever waits for help can be helped, and needs it.</summary>
public sealed class EncounterRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var encounters = content.Table<EncounterInfoCollection>();
        foreach (var encounter in encounters.EncounterInfos)
        {
            // Without a goal there is nothing to compare health with, so only the missing goal is
            // reported. With a MaxHP and goal of 100, a StartingHP of 0 to 99 passes, while 100
            // and 101 are wrong.
            if (encounter.GoalHP is not { } goal)
                yield return Wrong(encounter, "players can do nothing there. Set \"PlayerActionType\".");
            else if (encounter.StartingHP == goal || encounter.StartingHP < 0 || encounter.StartingHP > encounter.MaxHP)
                yield return Wrong(encounter,
                    $"\"StartingHP\" must be from 0 to \"MaxHP\", and not {goal}, or it is over before it begins.");
            if (encounter.EnergyBasedPlayerActionPool.Requirement is not { Type: ExchangeType.Score, SubType: ScoreType.Energy })
                yield return Wrong(encounter, "help costs energy: its window says so.");
            if (encounter.EnergyBasedPlayerActionPool.EnergyBasedPlayerActionDetails.Exists(detail => detail.ActionAmount < 1))
                yield return Wrong(encounter, "each \"ActionAmount\" must be above 0, or a turn is paid for nothing.");
            if (encounter.MetBefore != "" && !encounters.EncounterInfosByType.ContainsKey(encounter.MetBefore))
                yield return Wrong(encounter, $"there is no \"{encounter.MetBefore}\" that could be its \"MetBefore\".");
        }
    }

    private static Mistake Wrong(EncounterInfo encounter, string cure) =>
        Mistake.InTable<EncounterInfoCollection>($"Type {encounter.Type}", cure);
}
