using System.Reflection;
using System.Reflection.Emit;

namespace BrindleCove.Engine.Hosting;

/// <summary>
/// Finds what a method calls of generic classes and methods. For each kind of value they are translated anew, so no list of classes names
/// them: only who calls them does. The same holds for a library that comes untranslated, if only a part of it is needed.
/// </summary>
internal static class GenericCalls
{
    private const byte FirstOfTwo = 0xfe;

    private static readonly OperandType[] Short = new OperandType[256];
    private static readonly OperandType[] Long = new OperandType[256];

    static GenericCalls()
    {
        foreach (var field in typeof(OpCodes).GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            var code = (OpCode)field.GetValue(null)!;
            (code.Size == 1 ? Short : Long)[code.Value & 0xff] = code.OperandType;
        }
    }

    /// <param name="caller">The method.</param>
    /// <param name="untranslated">What is called there counts, too.</param>
    public static IEnumerable<MethodBase> In(MethodBase caller, Assembly untranslated)
    {
        if (caller.GetMethodBody()?.GetILAsByteArray() is not { } code) yield break;
        var ofClass = caller.DeclaringType is { IsGenericType: true } type ? type.GenericTypeArguments : null;
        var ofMethod = caller.IsGenericMethod ? caller.GetGenericArguments() : null;
        for (var i = 0; i < code.Length;)
        {
            var operand = code[i] == FirstOfTwo ? Long[code[++i]] : Short[code[i]];
            i++;
            if (operand == OperandType.InlineMethod
                && caller.Module.ResolveMethod(BitConverter.ToInt32(code, i), ofClass, ofMethod) is { } called
                && (IsGeneric(called) || called.Module.Assembly == untranslated))
                yield return called;
            i += SizeOf(operand, code, i);
        }
    }

    public static bool IsGeneric(MethodBase method) => method.IsGenericMethod || method.DeclaringType is { IsGenericType: true };

    private static int SizeOf(OperandType operand, byte[] code, int place) => operand switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        OperandType.InlineSwitch => 4 + (4 * BitConverter.ToInt32(code, place)),
        _ => 4,
    };
}
