using System.Globalization;
using System.Reflection;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Tools.Designer.Flight;

/// <summary>A number that shapes how icons of one kind fly: one of the kind's own, or of the bow in which it sails.</summary>
public sealed class FlightNumber
{
    private readonly PropertyInfo _property;
    private readonly Func<JumpingRewardTween, object> _findOwner;

    private FlightNumber(PropertyInfo property, Func<JumpingRewardTween, object> findOwner) =>
        (_property, _findOwner) = (property, findOwner);

    public string Name => _property.Name;

    /// <summary>All that can be set, so whoever gives a kind another number finds it here by itself.</summary>
    public static IReadOnlyList<FlightNumber> Of(Type kind) =>
    [
        .. Find(typeof(RewardTweenSplineComponent)).Select(property => new FlightNumber(property, icon => icon.SplineComponent)),
        .. Find(kind).Select(property => new FlightNumber(property, icon => icon)),
    ];

    public float Read(JumpingRewardTween icon) => Convert.ToSingle(_property.GetValue(_findOwner(icon)), CultureInfo.InvariantCulture);

    public void Write(JumpingRewardTween icon, float value) =>
        _property.SetValue(_findOwner(icon), Convert.ChangeType(value, _property.PropertyType, CultureInfo.InvariantCulture));

    /// <summary>What every component has is no matter of the flight.</summary>
    private static IEnumerable<PropertyInfo> Find(Type type) => type.GetProperties().Where(property =>
        property.SetMethod is { IsPublic: true } && (property.PropertyType == typeof(float) || property.PropertyType == typeof(int))
        && property.DeclaringType!.Assembly == typeof(BaseTween).Assembly);
}
