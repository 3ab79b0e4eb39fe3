namespace MORV.Client;

/// <summary>The screen half of a rules class: what it does on a screen. It is separate because the rules know no screens.</summary>
public abstract class OnScreen<TRule>(TRule rule)
{
    protected TRule Rule => rule;
}

/// <summary>Finds the screen half of a rules object.</summary>
public static class OnScreen
{
    private static readonly ILookup<Type?, Type> sm_halves =
        ReflectionFile.LoadTypes(nameof(OnScreen), type => !type.IsAbstract && RuleOf(type) is not null).ToLookup(RuleOf);

    /// <summary>Returns the screen half of the object's class, or of the nearest base class, for this role. Null if there is none.</summary>
    public static TRole? Of<TRole>(object? rule) where TRole : class =>
        rule is not null && HalfOf<TRole>(rule.GetType()) is { } half ? (TRole)Activator.CreateInstance(half, rule)! : null;

    /// <summary>Returns the class that <see cref="Of"/> would instantiate. Classes take precedence over interfaces.</summary>
    public static Type? HalfOf<TRole>(Type rule) =>
        Lineage(rule).Concat(rule.GetInterfaces()).SelectMany(type => sm_halves[type]).FirstOrDefault(typeof(TRole).IsAssignableFrom);

    private static Type? RuleOf(Type half) =>
        Lineage(half).FirstOrDefault(type => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(OnScreen<>))
            ?.GenericTypeArguments.FirstOrDefault();

    private static IEnumerable<Type> Lineage(Type? type)
    {
        for (; type is not null; type = type.BaseType)
            yield return type;
    }
}
