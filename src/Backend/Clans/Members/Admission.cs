namespace BrindleCove.Backend.Clans.Members;

/// <summary>Who may come in, and what happens to a clan when somebody leaves it.</summary>
internal sealed class Admission(
    ClanStore clans, MemberStore members, RequestStore requests, ClanChat chat, HelpStore helps, LineMemory memory, LifeStore life,
    Errands errands, Neighbourhood neighbours, Profiles profiles)
{
    /// <summary>With what level players have looked for a clan. Their saves reach the backend up to a minute later.</summary>
    private readonly Dictionary<long, long> _searchLevels = [];

    public void NoteLevel(long player, long level) => _searchLevels[player] = level;

    /// <summary>None if there is nothing against it but the clan's way to join.</summary>
    public Outcome? WhyNot(Clan clan, long who)
    {
        if (members.Find(who) != null) return ClanRefusal.HasClan;
        if (members.Count(clan.Id) >= Clan.MostMembers) return ClanRefusal.Full;
        var level = Math.Max(profiles.LevelOf(who), _searchLevels.GetValueOrDefault(who));
        return !neighbours.Has(who) && level < clan.Level ? ClanRefusal.LevelTooLow : null;
    }

    /// <summary>Whatever else they have asked for is settled with it. An owner who comes back finds their clan as their own.</summary>
    public Member Enter(int clan, long who, Rank rank, long now)
    {
        foreach (var request in requests.OpenOf(who))
            requests.Close(request, request.Clan == clan ? RequestStatus.Accepted : RequestStatus.Cancelled);
        members.Add(clan, who, TakesBack(clan, who) ? Rank.Owner : rank, now);
        return members.Find(who)!;
    }

    /// <summary>
    /// A clan goes if it is empty, or if a player has founded it and none lives there or is awaited. A player who comes back finds the
    /// energy that others have given them.
    /// </summary>
    public void Leave(Member member, long now)
    {
        members.Remove(member.Number);
        if (neighbours.Has(member.Number)) helps.RemoveOf(member.Number);
        var left = members.Of(member.Clan);
        if (left.Count > 0 && member.Rank == Rank.Owner) PassOn(member, left, now);
        if (left.Count == 0 || IsForsaken(member.Clan)) Close(member.Clan);
    }

    /// <summary>A player is gone for good, with all they have said, and with their clan if only neighbours would be left there.</summary>
    public void Forget(long player, long now)
    {
        var home = members.Find(player);
        if (home != null) Leave(home, now);
        helps.ForgetPlayer(player);
        requests.ForgetPlayer(player);
        var clansOfTheirs = members.AwaitNoMore(player);
        foreach (var clan in clansOfTheirs.Where(IsForsaken)) Close(clan);
        members.ForgetPlayer(player);
        chat.ForgetPlayer(player);
        memory.ForgetPlayer(player);
        _searchLevels.Remove(player);
    }

    /// <summary>Whoever lived in a clan that the content has no longer is free to join another.</summary>
    public void CloseGone()
    {
        foreach (var clan in members.CountAll().Keys.Where(clans.IsGone)) Close(clan);
    }

    /// <summary>A player has founded it, and none lives there or is awaited.</summary>
    private bool IsForsaken(int clan) =>
        clan >= Clan.FirstFounded && members.AwaitedOwner(clan) == null && members.PlayersOf(clan).Count == 0;

    /// <summary>An owner leaves their clan to the moderator who came first, or else to the member who did.</summary>
    private void PassOn(Member owner, List<Member> left, long now)
    {
        var heir = left.Find(other => other.Rank == Rank.Moderator) ?? left[0];
        members.SetRank(heir.Number, Rank.Owner);
        if (!neighbours.Has(owner.Number)) members.Await(owner.Clan, owner.Number);
        if (!neighbours.Has(heir.Number)) return;

        // What the last one has left to do.
        foreach (var request in requests.OpenTo(owner.Clan).Where(request => !neighbours.Has(request.Number)))
            errands.Add(owner.Clan, now, new OpenErrand(request.Id));
    }

    /// <summary>Whoever has looked after it steps back.</summary>
    private bool TakesBack(int clan, long who)
    {
        if (members.AwaitedOwner(clan) != who) return false;
        var all = members.Of(clan);
        var isModeratorMissing = all.Count(member => member.Rank == Rank.Moderator) < Member.MostModerators;
        members.SetRank(all.Find(member => member.Rank == Rank.Owner)!.Number, isModeratorMissing ? Rank.Moderator : Rank.User);
        members.AwaitNobody(clan);
        return true;
    }

    private void Close(int clan)
    {
        clans.Remove(clan);
        members.DropOf(clan);
        members.AwaitNobody(clan);
        foreach (var request in requests.OpenTo(clan)) requests.Close(request, RequestStatus.Cancelled);
        chat.DropOf(clan);
        helps.DropOf(clan);
        memory.DropOf(clan);
        life.DropOf(clan);
        errands.DropOf(clan);
    }
}
