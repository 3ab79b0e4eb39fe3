namespace MORV.Service;

/// <summary>Finds the <see cref="IEncounterSettlement"/> of a battle's owner: the one whose constructor takes the call and it.</summary>
internal static class EncounterSettlement
{
    private static readonly Dictionary<Type, Type> sm_byOwner = typeof(EncounterSettlement).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IEncounterSettlement)))
        .ToDictionary(type => type.GetConstructors().Single().GetParameters()[1].ParameterType);

    /// <exception cref="Refusal">Battles of that owner aren't settled here.</exception>
    public static IEncounterSettlement Of(Call call, EncounterOwner owner) =>
        (IEncounterSettlement)(ClassFor(owner.GetType()) ?? throw new Refusal(PlayerDataResponseStatus.EncounterInvalid_DataMismatch))
            .GetConstructors().Single().Invoke(System.Reflection.BindingFlags.DoNotWrapExceptions, null, [call, owner], null);

    /// <summary>That of the owner's class, or of its nearest base class; null: there is none.</summary>
    public static Type? ClassFor(Type? owner) => owner is null ? null : sm_byOwner.GetValueOrDefault(owner) ?? ClassFor(owner.BaseType);
}
