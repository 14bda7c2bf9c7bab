using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Common.Access;

/// <summary>
/// Says who may use the makers' tools. Whether they want to see more than players, too, is for
/// <see cref="CheatAccessController.ShowsStaffView"/>.
/// </summary>
public sealed class CheatManager : Service
{
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly IAccessController _accessController = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    public bool CanCheat() => _accessController.IsEligibleUser();

    /// <param name="cheatType">One of <see cref="CheatTypes"/>.</param>
    public bool IsCheatAllowed(string cheatType) => _accessController.IsCheatAllowed(cheatType);
}
