using System.Reflection;
using System.Reflection.Emit;

namespace MORV.Tests;

/// <summary>Game and service identify their calls only by name, so no compiler notices when one of them is missing.</summary>
public sealed class CallNameTests
{
    private const BindingFlags OWN =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Calls of the support's tools, which aren't part of the game.</summary>
    private static readonly string[] sm_supportCalls = ["offerGameState", "setStanding"];

    private static readonly Dictionary<short, OpCode> sm_codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>The string literals in each method of the game and of its messages, and the methods that it calls.</summary>
    private static readonly List<(MethodBase Method, List<string> Texts, List<MethodBase> Callees)> sm_methods =
    [
        .. new[] { typeof(PlayerDataManager), typeof(ServiceRoutes) }.SelectMany(type => type.Assembly.GetTypes())
            .SelectMany(type => type.GetMethods(OWN).Concat<MethodBase>(type.GetConstructors(OWN))).Select(Read),
    ];

    private static HashSet<string> Answered => [.. new Routes(developer: true).Names];

    [Fact]
    public void The_service_answers_every_call_that_the_game_sends()
    {
        HashSet<string> answered = [.. Answered, "ProcessPollRequests"];
        var unanswered = sm_methods.Where(method => method.Texts.Exists(IsName) && !method.Texts.Exists(answered.Contains))
            .Where(method => method.Method.Name == "get_EndPoint" || !PassesNameOn(method.Method) && method.Callees.Exists(TakesName))
            .Select(method => $"{method.Method.DeclaringType}.{method.Method.Name} names {string.Join(", ", method.Texts)}").ToList();

        Assert.True(unanswered.Count == 0, string.Join('\n', unanswered));
    }

    [Fact]
    public void The_game_uses_every_call_that_the_service_answers()
    {
        var unused = Answered.Except(sm_methods.SelectMany(method => method.Texts)).Except(sm_supportCalls).Order().ToList();

        Assert.True(unused.Count == 0, string.Join('\n', unused));
    }

    /// <summary>Whether a parameter is the name of a call, or of a poll's function.</summary>
    private static bool TakesName(MethodBase method) => method.DeclaringType?.Assembly == typeof(PlayerDataManager).Assembly
        && method.GetParameters().Any(parameter => parameter is { Name: "call" or "function", ParameterType: var type } && type == typeof(string));

    /// <summary>
    /// Whether the name comes from the method's caller. It is a parameter, or a field of the class that the compiler generates for a
    /// routine or a lambda.
    /// </summary>
    private static bool PassesNameOn(MethodBase method) => TakesName(method) || method.DeclaringType?.GetField("call", OWN) is not null;

    private static bool IsName(string text) => text.Length > 0 && text.All(char.IsAsciiLetterOrDigit);

    private static (MethodBase, List<string>, List<MethodBase>) Read(MethodBase method)
    {
        List<string> texts = [];
        List<MethodBase> callees = [];
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (var at = 0; at < code.Length;)
        {
            var value = code[at] == 0xFE ? (short)(0xFE00 | code[++at]) : code[at];
            var operand = ++at;
            var kind = sm_codes[value].OperandType;
            if (kind == OperandType.InlineString)
                texts.Add(method.Module.ResolveString(BitConverter.ToInt32(code, operand)));
            else if (kind == OperandType.InlineMethod && Resolve(method, BitConverter.ToInt32(code, operand)) is { } callee)
                callees.Add(callee);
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
        return (method, texts, callees);
    }

    private static MethodBase? Resolve(MethodBase method, int token) => method.Module.ResolveMethod(
        token, method.DeclaringType?.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null);
}
