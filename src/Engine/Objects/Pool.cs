using System.Numerics;
using System.Runtime.CompilerServices;

namespace BrindleCove.Engine.Objects;

/// <summary>The objects of one template that rest until they are wanted again.</summary>
internal sealed class Pool<T>(Template<T> template, PoolSystem system) where T : Component
{
    private readonly Stack<Member> _resting = [];
    private readonly ConditionalWeakTable<T, Member> _members = []; // some end with their scene while they are out
    private int _cullAbove;
    private bool _keepAcrossScenes = true;

    public void Prepare(int madeAhead, int cullAbove, bool keepAcrossScenes)
    {
        (_cullAbove, _keepAcrossScenes) = (cullAbove, keepAcrossScenes);
        for (var left = madeAhead - CountResting(); left > 0; left--) TakeBack(Make(system.RestingPlace(keepAcrossScenes), null));
    }

    public T Take(Transform? parent, Vector3? position)
    {
        while (_resting.TryPop(out var member))
        {
            member.IsResting = false;
            if (member.Item.IsAlive()) return Wake(member, parent, position); // else it went with the scene it lay in
        }

        return Make(parent, position);
    }

    public void TakeBack(T item)
    {
        if (item.World.IsClosed) return; // after the end of the game there is no more place to rest
        if (!_members.TryGetValue(item, out var member)) _members.Add(item, member = new(item));
        if (member.IsResting) return;
        if (!item.IsAlive() || (_cullAbove > 0 && CountResting() >= _cullAbove))
        {
            _members.Remove(item);
            member.Top.Object.Destroy();
            return;
        }

        Rest(member);
    }

    /// <summary>Without those that went with the scene they lay in.</summary>
    private int CountResting() => _resting.Count(static member => member.Item.IsAlive());

    private void Rest(Member member)
    {
        member.IsResting = true;
        member.Top.SetParent(system.RestingPlace(_keepAcrossScenes), keepWorld: false);
        _resting.Push(member);
    }

    private T Make(Transform? parent, Vector3? position) =>
        template.Create(parent, position, made => _members.Add(made, new(made)));

    private T Wake(Member member, Transform? parent, Vector3? position)
    {
        var top = member.Top;
        var scene = parent?.Object.Scene ?? system.Home;
        member.StandAsBuilt();
        system.RenewServices(top.Object, scene);
        top.Object.SetActive(false); // it wakes once it has its place, and that depends on the parent
        top.SetParent(parent, scene, keepWorld: false);
        if (position is { } place) top.Position = place;
        top.Object.SetActive(member.IsBuiltActive);
        return member.Item;
    }

    private sealed class Member
    {
        public Member(T item)
        {
            Item = item;
            Top = item.Transform;
            StandAsBuilt = Top.RememberPlace();
            IsBuiltActive = Top.Object.ActiveSelf;
        }

        public T Item { get; }

        /// <summary>The item stands on the top object of its template.</summary>
        public Transform Top { get; }
        public Action StandAsBuilt { get; }

        /// <summary>Whoever hid it before they gave it back doesn't hide it from the next owner.</summary>
        public bool IsBuiltActive { get; }
        public bool IsResting { get; set; }
    }
}
