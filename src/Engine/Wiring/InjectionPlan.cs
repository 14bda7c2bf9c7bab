/*
 * Works out by reflection what a class wants to be given, keeps one plan per class, and replays it
 * for each object. Of hands out the plan, Construct invokes the chosen constructor, and Fill sets
 * the members before it calls the methods. Both turn a Place into a value, first from the extra
 * arguments, then from the container. If both get the same ExtraArguments, what the constructor
 * took is gone for Fill.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace BrindleCove.Engine.Wiring;

/// <summary>What a class wants to be given: by its constructor, then in its fields and properties, then by its methods.</summary>
internal sealed class InjectionPlan
{
    /// <summary>
    /// One level at a time: a search from the derived class alone misses the private members of its
    /// bases, and without DeclaredOnly inherited ones would come twice.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, InjectionPlan> Known = new();

    private readonly Type _type;
    private readonly ConstructorInfo? _constructor;
    private readonly Place[] _constructorPlaces;
    private readonly List<(Place Place, Action<object, object> Set)> _members = [];
    private readonly List<(MethodInfo Method, Place[] Places)> _methods = [];

    private InjectionPlan(Type type)
    {
        _type = type;
        _constructor = type.IsAbstract ? null : ChooseConstructor(type);
        _constructorPlaces = _constructor == null ? [] : PlacesOf(_constructor);
        for (var level = type; level != null && level != typeof(object); level = level.BaseType) AddMembers(level);
    }

    /// <summary>There is something that the class can't do without.</summary>
    public bool NeedsServices { get; private set; }
    /// <summary>
    /// The constructor doesn't count, only what Fill would do.
    /// </summary>
    public bool IsEmpty => _members.Count == 0 && _methods.Count == 0;

    /// <summary>
    /// Two threads may both build a plan for a new type, but one is kept and given to both.
    /// </summary>
    public static InjectionPlan Of(Type type) => Known.GetOrAdd(type, static t => new(t));

    public object Construct(Container container, ExtraArguments arguments)
    {
        if (_constructor == null) throw new InvalidOperationException($"{_type} can't be made: it is abstract or has no constructor");
        // An error in the constructor reaches the caller as itself, not inside a
        // TargetInvocationException.
        return _constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, Values(_constructorPlaces, container, arguments), null);
    }

    public void Fill(object target, Container container, ExtraArguments arguments)
    {
        foreach (var (place, set) in _members)
        {
            // Null comes only from an optional place; skipping it leaves the member's initial
            // value.
            if (place.Find(container, arguments) is { } value) set(target, value);
        }

        foreach (var (method, places) in _methods)
            method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, Values(places, container, arguments), null);
    }

    /// <summary>
    /// Being public outweighs the number of parameters: a public one with none is taken before a
    /// private one with three.
    /// </summary>
    private static ConstructorInfo? ChooseConstructor(Type type) => type.GetConstructors(Own)
        .OrderByDescending(constructor => constructor.IsPublic)
        .ThenByDescending(constructor => constructor.GetParameters().Length)
        .FirstOrDefault();

    private static object?[] Values(Place[] places, Container container, ExtraArguments arguments)
    {
        var values = new object?[places.Length];
        // A required place throws in Find, so Default stands in only for a parameter that declares
        // one.
        for (var i = 0; i < places.Length; i++) values[i] = places[i].Find(container, arguments) ?? places[i].Default;
        return values;
    }

    private static Place[] PlacesOf(MethodBase method) => [.. method.GetParameters().Select(parameter => new Place(
        parameter.ParameterType, method.DeclaringType!, parameter.Name!, wish: null)
    {
        Default = parameter.HasDefaultValue ? parameter.DefaultValue : null,
        IsOptional = parameter.HasDefaultValue,
    })];

    /// <summary>Base classes come first, each in its own order.</summary>
    private void AddMembers(Type level)
    {
        var members = new List<(Place, Action<object, object>)>();
        foreach (var field in level.GetFields(Own))
        {
            if (field.GetCustomAttribute<InjectAttribute>() is { } wish)
                members.Add((new(field.FieldType, _type, field.Name, wish), field.SetValue));
        }

        foreach (var property in level.GetProperties(Own))
        {
            if (property.GetCustomAttribute<InjectAttribute>() is { } wish)
                members.Add((new(property.PropertyType, _type, property.Name, wish), property.SetValue));
        }

        // The walk goes from the class upwards, so with C deriving from B and B from A, putting
        // each level in front leaves A, B, C.
        _members.InsertRange(0, members);
        _methods.InsertRange(0, level.GetMethods(Own).Where(method => method.IsDefined(typeof(InjectAttribute)))
            .Select(method => (method, PlacesOf(method))));
        // A marked method counts even if it has no parameters or only optional ones.
        NeedsServices |= _methods.Count > 0 || members.Exists(member => !member.Item1.IsOptional);
    }

    /// <summary>One thing to be given.</summary>
    private sealed class Place(Type contract, Type receiver, string name, InjectAttribute? wish)
    {
        // Known beforehand, since a plan may be made while the game does something else.
        private readonly CollectionShape? _list = CollectionShape.Of(contract);

        public bool IsOptional { get; init; } = wish is { Optional: true };
        public object? Default { get; init; }

        public object? Find(Container container, ExtraArguments arguments)
        {
            // A place with an id leaves the extra arguments untouched.
            if (wish?.Id == null && arguments.Take(contract) is { } given) return given;
            var found = container.Find(new(contract, wish?.Id, receiver, IsOptional), _list);
            if (found != null || IsOptional) return found;
            var id = wish?.Id == null ? "" : $" with the id \"{wish.Id}\"";
            throw new InvalidOperationException($"{receiver.Name} needs a {contract.Name}{id} for {name}, but none is bound");
        }
    }
}
