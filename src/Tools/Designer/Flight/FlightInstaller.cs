/*
 * Registers the builder of the flight scene under its name and binds the router that leads to that
 * same name, so the two always agree.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Tools.Designer.Start;

namespace BrindleCove.Tools.Designer.Flight;

[OnlyInTool(DesignerTool.Flight)]
public sealed class FlightInstaller : LastingFeatureInstaller
{
    public override void InstallBindings()
    {
        Scenes.Define(FlightScene.Name, FlightScene.Build);
        BindService<FlightRouter>();
    }
}

public sealed class FlightRouter : DeskRouter
{
    protected override string SceneName => FlightScene.Name;
}
