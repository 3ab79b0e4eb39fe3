namespace MORV.Shared;

/// <summary>An event during which players earn points by spending currencies. The points complete the event's levels.</summary>
public abstract class TieredSpenderActivityBase : MORVActivityTemplate
{
    /// <summary>How many points each currency gives. Currencies that aren't listed give none.</summary>
    [ReorderableListField] public List<SpendPointConversionRate> m_spendPointConversionRates = [];

    [Currency] private readonly string m_spendPointCurrency = "";

    /// <summary>The effect that is shown where the player has just spent something.</summary>
    [TemplateIDField] public int m_awardVFXTID;

    [TemplateIDField] private readonly int m_progressUITID;

    public string SpendPointsCurrencyID => m_spendPointCurrency;
    public int ProgressUITID => m_progressUITID;

    /// <summary>Returns the points for a spent amount, or 0 if the currency has no rate. The caller must rule out earned amounts.</summary>
    public int ConvertToSpendPoints(CurrencyChangedEventData eventData) =>
        ConvertToSpendPoints(eventData.CurrencyID, MathF.Abs(eventData.Delta));

    /// <inheritdoc cref="ConvertToSpendPoints(CurrencyChangedEventData)"/>
    public int ConvertToSpendPoints(string currencyID, float spent)
    {
        var rate = m_spendPointConversionRates.Find(rate => rate.Currency == currencyID);

        // Calculate in single precision, like the ratio: otherwise 50 times 0.02 would be slightly less than 1.
        return rate is null ? 0 : (int)MathF.Floor(rate.Ratio * spent);
    }

    /// <summary>How many points one unit of a currency gives.</summary>
    public sealed class SpendPointConversionRate : AutoPropertyBase
    {
        public float m_ratio = 1;
        [Currency] public string m_currency = "";

        public float Ratio => m_ratio;
        public string Currency => m_currency;
    }
}

/// <summary>The recurring spender event. It never runs at the same time as the one for new players.</summary>
[CreateETLObjectType("standardtieredspenderactivity")]
public sealed class StandardTieredSpenderActivityTemplate : TieredSpenderActivityBase
{
    public override bool CanParticipate(ActivityState state, ActivityInstance instance, DateTime currentTime) =>
        NewPlayerTieredSpenderActivityTemplate.LeavesRoomFor(this, state, currentTime) && base.CanParticipate(state, instance, currentTime);

    public override bool CouldParticipateIfActive(ActivityState state, ActivityInstance instance) =>
        NewPlayerTieredSpenderActivityTemplate.IsOver(state) && base.CouldParticipateIfActive(state, instance);
}

/// <summary>The spender event that each player has only once. If it ended early because of a wrong clock, it can start again.</summary>
[CreateETLObjectType("newplayertieredspenderactivity")]
public sealed class NewPlayerTieredSpenderActivityTemplate : TieredSpenderActivityBase
{
    public override bool CanParticipate(ActivityState state, ActivityInstance instance, DateTime currentTime) =>
        (!instance.HasEndedBefore || currentTime < instance.EndTime) && base.CanParticipate(state, instance, currentTime);

    public override bool CouldParticipateIfActive(ActivityState state, ActivityInstance instance) =>
        !IsOver(instance) && base.CouldParticipateIfActive(state, instance);

    /// <summary>Whether the event for new players is over, or doesn't exist.</summary>
    internal static bool IsOver(ActivityState state) =>
        state.GetActivity<NewPlayerTieredSpenderActivityTemplate>() is not { } first || IsOver(first);

    /// <summary>Whether another event may run beside this one. If it began while this one was running, it has to wait for its next period.</summary>
    internal static bool LeavesRoomFor(MORVActivityTemplate other, ActivityState state, DateTime currentTime) =>
        state.GetActivity<NewPlayerTieredSpenderActivityTemplate>() is not { } first
            || (first.HasEndedBefore && other.GetStartTime(currentTime) >= first.EndTime);

    private static bool IsOver(ActivityInstance instance) => instance is { HasEndedBefore: true, IsActive: false };
}
