namespace MORV.Service;

/// <summary>The public methods of this class are calls of an api. It is made anew for each, from the <see cref="Call"/>.</summary>
/// <param name="name">Several classes may share one.</param>
[AttributeUsage(AttributeTargets.Class)]
internal class ApiAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>The calls exist only in a service that was started with the developer switch.</summary>
    public bool Developer { get; init; }

    /// <summary>In the address, the calls begin with a small letter.</summary>
    public bool CamelCase { get; init; }
}

/// <summary>The public methods of this class are poll functions, written like calls.</summary>
internal sealed class PollsAttribute() : ApiAttribute(FUNCTIONS)
{
    /// <summary>No address can hold this name, so the functions are reached only through a poll.</summary>
    public const string FUNCTIONS = "/polls";
}

/// <summary>The public methods of this class belong to a platform service. It is made from the <see cref="RestCall"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class RestAttribute(string name) : Attribute
{
    public string Name => name;

    /// <inheritdoc cref="ApiAttribute.Developer"/>
    public bool Developer { get; init; }
}

/// <summary>A platform method that asks for less than a login and a transaction token.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class NeedsAttribute(Proof proof) : Attribute
{
    public Proof Proof => proof;
}

internal enum Proof { Nothing, Login, Token }
