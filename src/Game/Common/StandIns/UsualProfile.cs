using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>Everybody has the same picture.</summary>
public sealed class UsualProfile : LastingStandIn<IProfileManager>, IProfileManager
{
    public int AvatarId => 10;
}
