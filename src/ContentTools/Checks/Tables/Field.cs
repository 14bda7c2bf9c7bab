using System.Linq.Expressions;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>A field of the content, named by the class that the game reads it into.</summary>
internal sealed record Field(Type Class, string Name)
{
    /// <summary>Another field, without which this one means nothing.</summary>
    public string? When { get; init; }

    public static Field Of<T, TValue>(Expression<Func<T, TValue>> field) => new(typeof(T), ((MemberExpression)field.Body).Member.Name);

    /// <summary>All that have it, of the parts of the content by their classes.</summary>
    public IEnumerable<TypedPart> Parts(ILookup<Type, TypedPart> parts) =>
        parts.Where(group => group.Key.IsAssignableTo(Class)).SelectMany(group => group);
}
