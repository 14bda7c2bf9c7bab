using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace BrindleCove.Engine.Wiring;

/// <summary>
/// Finds the few classes that sign themselves in, wherever they lie in their assembly. It reads the tables of the assembly:
/// asking reflection would load every class there is, and the player would wait for it.
/// </summary>
public static class KnownClasses
{
    /// <summary>The classes that bear this attribute, in its own assembly. It has one constructor.</summary>
    public static List<Type> MarkedWith(Type attribute)
    {
        var (reader, wanted) =
            (ReaderOf(attribute.Assembly), MetadataTokens.EntityHandle(attribute.GetConstructors().Single().MetadataToken));
        return
        [
            .. from handle in reader.CustomAttributes
               let mark = reader.GetCustomAttribute(handle)
               where mark.Constructor == wanted
               select Load(attribute, mark.Parent),
        ];
    }

    private static unsafe MetadataReader ReaderOf(Assembly assembly) => assembly.TryGetRawMetadata(out var tables, out var length)
        ? new(tables, length)
        : throw new InvalidOperationException($"{assembly.GetName().Name} has no tables of its classes");

    private static Type Load(Type neighbour, EntityHandle handle) => neighbour.Module.ResolveType(MetadataTokens.GetToken(handle));
}
