/*
 * Checks two lookups by reflection: the backing field of a property, found by its exact name, and
 * the generators of behaviour models, found in the game's assemblies and keyed by the type that
 * describes the effect.
 */
using BrindleCove.Framework.Core.Behaviours;
using BrindleCove.Framework.Core.Reflection;
using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Framework.Tests.Core;

public sealed class ReflectionTests
{
    [Fact]
    public void A_property_isnt_taken_for_another_whose_name_holds_its_own()
    {
        var ship = new Ship { CaptainName = "Maren", Name = "Heron" };
        Assert.Equal("Heron", PropertyBackingFieldSearcher.Search(typeof(Ship), nameof(Ship.Name))!.GetValue(ship));
        // A part of CaptainName is not enough. Name above is declared in Vessel, so the search has
        // to go up to the base class as well.
        Assert.Null(PropertyBackingFieldSearcher.Search(typeof(Ship), "Captain"));
    }

    [Fact]
    public void Whatever_makes_effects_is_found_in_the_game_by_what_describes_them()
    {
        // The assemblies are asked for only once a project is running.
        using var project = TestProject.Start();
        var game = AssemblyCollectionByEnvironment.GetGameRuntimeAssemblies();
        var generators = ImpsDictGenerator.ForGenericArgImplementers<IBehaviourModelGenerator>(1, game);
        // Sorted by name, since a dictionary promises no order. The list is complete, so a new
        // kind of effect in the game has to be added here.
        Assert.Equal(
            [typeof(HapticBehaviourInfo), typeof(SoundBehaviourInfo)], generators.Keys.OrderBy(type => type.Name, StringComparer.Ordinal));
        Assert.IsType<SoundBehaviourModelGenerator>(generators[typeof(SoundBehaviourInfo)]);
    }

    private class Vessel
    {
        public string Name { get; set; } = "";
    }

    private sealed class Ship : Vessel
    {
        public string CaptainName { get; set; } = "";
    }
}
