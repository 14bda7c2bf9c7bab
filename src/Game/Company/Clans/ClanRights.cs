namespace BrindleCove.Game.Company.Clans;

/// <summary>What a member may do, by their rank. The backend has the last word.</summary>
public interface IMemberAccessController
{
    /// <summary>Gives the other another rank.</summary>
    bool CanIEditMember(ClanMemberType myType, ClanMemberType memberType);
    bool CanIKickMember(ClanMemberType myType, ClanMemberType memberType);

    /// <summary>Sees who wants to join, and answers.</summary>
    bool CanIAcceptMember(ClanMemberType myType);
    bool CanIEditClanInfo(ClanMemberType myType);
}

public sealed class ClanMemberAccessController : IMemberAccessController
{
    public bool CanIEditMember(ClanMemberType myType, ClanMemberType memberType) => myType == ClanMemberType.Owner;

    public bool CanIKickMember(ClanMemberType myType, ClanMemberType memberType) =>
        myType == ClanMemberType.Owner || (myType == ClanMemberType.Moderator && memberType == ClanMemberType.User);

    public bool CanIAcceptMember(ClanMemberType myType) => myType is ClanMemberType.Owner or ClanMemberType.Moderator;
    public bool CanIEditClanInfo(ClanMemberType myType) => myType == ClanMemberType.Owner;
}
