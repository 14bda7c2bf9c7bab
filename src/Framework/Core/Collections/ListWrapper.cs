using System.Collections.ObjectModel;

namespace BrindleCove.Framework.Core.Collections;

/// <summary>A list around a list, for data that must be an object of its own.</summary>
public sealed class ListWrapper<T> : Collection<T>;
