/*
 * Answers true for every requirement without looking at it, while ToString joins type, subtype and
 * value with spaces, for reading.
 */
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.StandIns;

/// <summary>Every condition on content holds.</summary>
public sealed class AlwaysMet : LastingStandIn<IRequirementController>, IRequirementController
{
    public bool CheckRequirement(Requirement requirement) => true;
    public string ToString(Requirement requirement) => $"{requirement.Type} {requirement.SubType} {requirement.Value}";
}
