using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Common.Access;

/// <summary>Whoever has something that only the makers should see asks here.</summary>
public sealed class CheatManager : Service
{
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly IAccessController _accessController = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    public bool CanCheat() => _accessController.IsEligibleUser();

    /// <param name="cheatType">One of <see cref="CheatTypes"/>.</param>
    public bool IsCheatAllowed(string cheatType) => _accessController.IsCheatAllowed(cheatType);
}
