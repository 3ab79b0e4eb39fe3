using System.Reflection;

namespace MORV.Service;

/// <summary>Maps the names in an address to the methods that handle the requests.</summary>
internal sealed class Routes
{
    private readonly Dictionary<(string Api, string Call), Handler> m_calls = [];
    private readonly Dictionary<(string Service, string Method), Handler> m_rest = [];

    /// <param name="more">Classes with further calls, in addition to the service's own.</param>
    public Routes(bool developer, params IEnumerable<Type> more)
    {
        foreach (var type in typeof(Routes).Assembly.GetTypes().Concat(more))
        {
            if (type.GetCustomAttribute<ApiAttribute>() is { } api && (developer || !api.Developer))
            {
                foreach (var method in Methods(type))
                    m_calls.Add((api.Name, api.CamelCase ? CamelCase(method) : method.Name), new(method));
            }
            if (type.GetCustomAttribute<RestAttribute>() is { } rest && (developer || !rest.Developer))
            {
                foreach (var method in Methods(type))
                    m_rest.Add((rest.Name, CamelCase(method)), new(method));
            }
        }
    }

    public IReadOnlyDictionary<(string Api, string Call), Handler> Calls => m_calls;

    /// <summary>The names of all calls, poll functions, and methods of platform services.</summary>
    [PublicAPI("for tests")]
    public IEnumerable<string> Names => [.. m_calls.Keys.Select(route => route.Call), .. m_rest.Keys.Select(route => route.Method)];

    public Handler? Call(string api, string call) => m_calls.GetValueOrDefault((api, call));

    public Handler? Poll(string? function) => Call(PollsAttribute.FUNCTIONS, function ?? "");

    public Handler? Rest(string service, string method) => m_rest.GetValueOrDefault((service, method));

    private static string CamelCase(MethodInfo method) => char.ToLowerInvariant(method.Name[0]) + method.Name[1..];

    private static MethodInfo[] Methods(Type type) =>
        type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly);
}

/// <summary>A method that handles requests.</summary>
internal sealed class Handler(MethodInfo method)
{
    private readonly ConstructorInfo m_constructor = method.DeclaringType!.GetConstructors().Single();

    public IReadOnlyList<ParameterInfo> Parameters { get; } = method.GetParameters();

    /// <summary>Null if the method has no parameters. If it has several, the request is an array of their values.</summary>
    public Type? RequestType => Parameters.Count > 1 ? typeof(object[]) : Parameters.SingleOrDefault()?.ParameterType;

    public Type AnswerType => method.ReturnType;

    /// <summary>Whether the response can contain any change to the player.</summary>
    public bool CarriesModifications { get; } = method.ReturnType.IsAssignableTo(typeof(InventoryModifyingResponseMessage))
        || method.ReturnType.IsAssignableTo(typeof(IHasModifications));

    public Proof Needs { get; } = method.GetCustomAttribute<NeedsAttribute>()?.Proof ?? Proof.Token;

    public object? Invoke(object call, object? request = null)
    {
        var owner = m_constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [call], null);
        return method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, Parameters.Count switch
        {
            0 => [],
            1 => [request],
            _ => (object?[])request!,
        }, null);
    }
}
