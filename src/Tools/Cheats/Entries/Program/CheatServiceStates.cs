/*
 * Shows the type names of all services under a heading for each state. Prepare does the whole work
 * and takes the states as they are at that moment.
 */
namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Every service by its state, trouble first.</summary>
public sealed class CheatServiceStates : BaseCheat
{
    private static readonly List<ServiceState> Order =
    [
        ServiceState.Disabled, ServiceState.Failed, ServiceState.DependenciesFailed, ServiceState.WaitingDependencies,
        ServiceState.WaitingStart,
        ServiceState.Initializing, ServiceState.Ready,
    ];

    public CheatServiceStates() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "waiting";

    public override void Prepare()
    {
        // Sorted by name before grouping, because GroupBy keeps that order inside each group. A
        // state missing from Order gets index -1 and so comes before Disabled.
        foreach (var group in Scenes.All<Service>().OrderBy(NameOf, StringComparer.Ordinal).GroupBy(service => service.ServiceState)
            .OrderBy(group => Order.IndexOf(group.Key)))
        {
            this.AddHeading(group.Key.ToString());
            foreach (var service in group) this.AddLine(NameOf(service));
        }
    }

    public override void ApplyCheat() { }

    private static string NameOf(Service service) => service.GetType().Name;
}
