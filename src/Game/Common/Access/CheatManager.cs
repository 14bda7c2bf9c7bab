using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Common.Access;

/// <summary>Whoever has something that only the makers should see asks here.</summary>
public sealed class CheatManager : Service
{
    [Inject(Id = "Allow Everyone")] private readonly bool _allowEveryone = false;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly IAccessController _accessController = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    public bool CanCheat() => _allowEveryone || (_userManager.IsReady() && _userManager.GetUserType() != UserType.Player);

    /// <param name="cheatType">One of <see cref="CheatTypes"/>.</param>
    public bool IsCheatAllowed(string cheatType) => _accessController.IsCheatAllowed(cheatType);
}
