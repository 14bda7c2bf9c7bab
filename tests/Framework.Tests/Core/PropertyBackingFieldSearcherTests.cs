/*
 * Checks that the search for a property's backing field goes by the whole name and also finds a
 * field that a base class declares.
 */
using BrindleCove.Framework.Core.Reflection;

namespace BrindleCove.Framework.Tests.Core;

public sealed class PropertyBackingFieldSearcherTests
{
    [Fact]
    public void A_property_isnt_taken_for_another_whose_name_holds_its_own()
    {
        var ship = new Ship { CaptainName = "Maren", Name = "Heron" };
        Assert.Equal("Heron", PropertyBackingFieldSearcher.Search(typeof(Ship), nameof(Ship.Name))!.GetValue(ship));
        // "Captain" is only the beginning of CaptainName, so nothing may be found.
        Assert.Null(PropertyBackingFieldSearcher.Search(typeof(Ship), "Captain"));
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
