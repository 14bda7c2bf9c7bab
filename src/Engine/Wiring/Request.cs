namespace BrindleCove.Engine.Wiring;

/// <summary>What somebody wants to be given.</summary>
/// <param name="Contract">The type asked for, which may be a list of contracts.</param>
/// <param name="Id">Has to match the id of the binding; none matches none.</param>
/// <param name="Receiver">The class whose field, constructor or method is to be filled.</param>
/// <param name="IsOptional">Null will do, and comes in the place of an empty list, too.</param>
internal readonly record struct Request(Type Contract, object? Id, Type? Receiver, bool IsOptional = false);
