namespace MORV.Shared;

/// <summary>While it runs, whoever spends earns points of its own, which complete its levels.</summary>
public abstract class TieredSpenderActivityBase : MORVActivityTemplate
{
    /// <summary>What isn't named here earns nothing.</summary>
    [ReorderableListField] public List<SpendPointConversionRate> m_spendPointConversionRates = [];

    [Currency] public string m_spendPointCurrency = "";

    /// <summary>Shown where the player has just spent something.</summary>
    [TemplateIDField] public int m_awardVFXTID;

    [TemplateIDField] public int m_progressUITID;

    public string SpendPointsCurrencyID => m_spendPointCurrency;
    public int ProgressUITID => m_progressUITID;

    /// <summary>0 for what is earned, and for currencies without a rate.</summary>
    public int ConvertToSpendPoints(CurrencyChangedEventData eventData) =>
        ConvertToSpendPoints(eventData.CurrencyID, MathF.Abs(eventData.Delta));

    /// <inheritdoc cref="ConvertToSpendPoints(CurrencyChangedEventData)"/>
    public int ConvertToSpendPoints(string currencyID, float spent)
    {
        var rate = m_spendPointConversionRates.Find(rate => rate.Currency == currencyID);

        // In single precision, like the ratio: 50 times 0.02 would fall just short of 1.
        return rate is null ? 0 : (int)MathF.Floor(rate.Ratio * spent);
    }

    /// <summary>How much the spending of one currency counts.</summary>
    public sealed class SpendPointConversionRate : AutoPropertyBase
    {
        public float m_ratio = 1;
        [Currency] public string m_currency = "";

        public float Ratio => m_ratio;
        public string Currency => m_currency;
    }
}

/// <summary>It comes again and again, but never beside the one for new players.</summary>
[CreateETLObjectType("standardtieredspenderactivity")]
public sealed class StandardTieredSpenderActivityTemplate : TieredSpenderActivityBase
{
    public override bool CanParticipate(ActivityState state, ActivityInstance instance, DateTime currentTime) =>
        NewPlayerTieredSpenderActivityTemplate.LeavesRoomFor(this, state, currentTime) && base.CanParticipate(state, instance, currentTime);

    public override bool CouldParticipateIfActive(ActivityState state, ActivityInstance instance) =>
        NewPlayerTieredSpenderActivityTemplate.IsOver(state) && base.CouldParticipateIfActive(state, instance);
}

/// <summary>Each player has it once. If only a clock that was wrong has ended it, its end still lies ahead, and it begins anew.</summary>
[CreateETLObjectType("newplayertieredspenderactivity")]
public sealed class NewPlayerTieredSpenderActivityTemplate : TieredSpenderActivityBase
{
    public override bool CanParticipate(ActivityState state, ActivityInstance instance, DateTime currentTime) =>
        (!instance.HasEndedBefore || currentTime < instance.EndTime) && base.CanParticipate(state, instance, currentTime);

    public override bool CouldParticipateIfActive(ActivityState state, ActivityInstance instance) =>
        !IsOver(instance) && base.CouldParticipateIfActive(state, instance);

    /// <summary>Also where there is none.</summary>
    internal static bool IsOver(ActivityState state) =>
        state.GetActivity<NewPlayerTieredSpenderActivityTemplate>() is not { } first || IsOver(first);

    /// <summary>What began while it still ran stays closed until its next period.</summary>
    internal static bool LeavesRoomFor(MORVActivityTemplate other, ActivityState state, DateTime currentTime) =>
        state.GetActivity<NewPlayerTieredSpenderActivityTemplate>() is not { } first
            || (first.HasEndedBefore && other.GetStartTime(currentTime) >= first.EndTime);

    private static bool IsOver(ActivityInstance instance) => instance is { HasEndedBefore: true, IsActive: false };
}
