namespace BrindleCove.Engine.UI;

/// <summary>Marks components that only make sense in a rectangle: their object gets a <see cref="RectTransform"/> with them.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsRectAttribute : Attribute;
