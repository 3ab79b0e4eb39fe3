namespace MORV.Client;

/// <summary>What a class of the rules does on a screen: rules know no screens, so that half of it lives here.</summary>
public abstract class OnScreen<TRule>(TRule it)
{
    protected TRule It => it;
}

/// <summary>Finds the screen half of a rule.</summary>
public static class OnScreen
{
    private static readonly ILookup<Type?, Type> sm_halves =
        ReflectionFile.LoadTypes(nameof(OnScreen), type => !type.IsAbstract && RuleOf(type) is not null).ToLookup(RuleOf);

    /// <summary>The half of the rule's class, or of its nearest base class, that plays this role; null: none does.</summary>
    public static TRole? Of<TRole>(object? rule) where TRole : class =>
        rule is not null && HalfOf<TRole>(rule.GetType()) is { } half ? (TRole)Activator.CreateInstance(half, rule)! : null;

    /// <summary>The class that <see cref="Of"/> would make. A half of an interface counts after those of classes.</summary>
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
