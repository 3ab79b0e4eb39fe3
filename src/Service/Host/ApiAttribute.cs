namespace MORV.Service;

/// <summary>Marks a class whose public methods are calls of an api. An instance is created for each call, from the <see cref="Call"/>.</summary>
/// <param name="name">Several classes can have the same name.</param>
[MeansImplicitUse(ImplicitUseTargetFlags.WithMembers)]
[AttributeUsage(AttributeTargets.Class)]
internal class ApiAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>Whether the calls exist only in a service that was started with the developer switch.</summary>
    public bool Developer { get; init; }

    /// <summary>Whether the names of the calls begin with a small letter in the address.</summary>
    public bool CamelCase { get; init; }
}

/// <summary>Marks a class whose public methods are poll functions. They are written like calls.</summary>
internal sealed class PollsAttribute() : ApiAttribute(FUNCTIONS)
{
    /// <summary>No address can contain this name, so the functions can only be reached through a poll.</summary>
    public const string FUNCTIONS = "/polls";
}

/// <summary>Marks a class whose public methods belong to a platform service. An instance is created from each <see cref="RestCall"/>.</summary>
[MeansImplicitUse(ImplicitUseTargetFlags.WithMembers)]
[AttributeUsage(AttributeTargets.Class)]
internal sealed class RestAttribute(string name) : Attribute
{
    public string Name => name;

    /// <inheritdoc cref="ApiAttribute.Developer"/>
    public bool Developer { get; init; }
}

/// <summary>Marks a platform method that needs less than a login and a transaction token.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class NeedsAttribute(Proof proof) : Attribute
{
    public Proof Proof => proof;
}

internal enum Proof { Nothing, Login, Token }
