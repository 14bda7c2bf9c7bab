using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Forgets by what a player is known again whose preferences are lost. The next start notes it anew.</summary>
public sealed class CheatUserProtection : BaseCheat
{
    [Inject] private readonly WispConfig _config = null!;

    public override string Icon => "lock";
    public override void Prepare() => this.SetButtonArgument("Delete ID Value", () => UserProtectionHelper.DeleteUniqueID(_config.AppId));
    public override void ApplyCheat() { }
}
