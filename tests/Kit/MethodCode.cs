using System.Reflection;
using System.Reflection.Emit;

namespace MORV.Tests;

/// <summary>Reads compiled methods, to find out what the compiler can't say.</summary>
public static class MethodCode
{
    /// <summary>All members that a type declares itself.</summary>
    public const BindingFlags OWN =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<short, OpCode> sm_codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    public static IEnumerable<MethodBase> MethodsOf(Type type) => type.GetMethods(OWN).Concat<MethodBase>(type.GetConstructors(OWN));

    /// <summary>Returns the string literals in a method, and the fields, methods and types that it refers to.</summary>
    public static IEnumerable<object> OperandsOf(MethodBase method)
    {
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (var at = 0; at < code.Length;)
        {
            var value = code[at] == 0xFE ? (short)(0xFE00 | code[++at]) : code[at];
            var operand = ++at;
            var kind = sm_codes[value].OperandType;
            if (kind == OperandType.InlineString)
                yield return method.Module.ResolveString(BitConverter.ToInt32(code, operand));
            else if (kind is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineTok)
                yield return Resolve(method, BitConverter.ToInt32(code, operand));
            at += kind switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, operand),
                _ => 4,
            };
        }
    }

    private static MemberInfo Resolve(MethodBase method, int token) => method.Module.ResolveMember(
        token, method.DeclaringType?.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null)!;
}
