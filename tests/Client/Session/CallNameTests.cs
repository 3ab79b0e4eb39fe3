using System.Reflection;

namespace MORV.Tests;

/// <summary>Game and service identify their calls only by name, so no compiler notices when one of them is missing.</summary>
public sealed class CallNameTests
{
    /// <summary>Calls of the support's tools, which aren't part of the game.</summary>
    private static readonly string[] sm_supportCalls = ["offerGameState", "setStanding"];

    /// <summary>The string literals in each method of the game and of its messages, and the methods that it calls.</summary>
    private static readonly List<(MethodBase Method, List<string> Texts, List<MethodBase> Callees)> sm_methods =
    [
        .. new[] { typeof(PlayerDataManager), typeof(ServiceRoutes) }.SelectMany(type => type.Assembly.GetTypes())
            .SelectMany(MethodCode.MethodsOf).Select(Read),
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
    private static bool PassesNameOn(MethodBase method) => TakesName(method) || method.DeclaringType?.GetField("call", MethodCode.OWN) is not null;

    private static bool IsName(string text) => text.Length > 0 && text.All(char.IsAsciiLetterOrDigit);

    private static (MethodBase, List<string>, List<MethodBase>) Read(MethodBase method)
    {
        var operands = MethodCode.OperandsOf(method).ToList();
        return (method, [.. operands.OfType<string>()], [.. operands.OfType<MethodBase>()]);
    }
}
