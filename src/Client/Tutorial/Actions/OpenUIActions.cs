namespace MORV.Client;

/// <summary>Opens a screen, which closes at the end of the current phase.</summary>
public sealed class OpenUIAction : StatefulAction
{
    [TemplateIDField(Required = true)] private readonly int m_tid;

    public override bool StartAction(EventParticipant participant)
    {
        GameManager.Instance.CurrentGamePhase?.OpenAndTrackUI(m_tid);
        return true;
    }
}

/// <summary>Shows heroes as if they had just been summoned. The player doesn't get them.</summary>
public sealed class OpenSummoningRevealUIAction : StatefulAction
{
    [TemplateIDField(typeof(CombatantTemplate))] private readonly List<int> m_combatantTIDs = [];

    public override bool StartAction(EventParticipant participant)
    {
        if (m_combatantTIDs.Count == 0)
            return false;
        List<DisplayInfo> displayInfos = [];
        List<CombatantModification> modifications = [];
        foreach (var combatantTID in m_combatantTIDs)
        {
            if (AssetCacher.Instance.CacheAsset<CombatantTemplate>(combatantTID) is not { } template
                || Session.ItemFactory.GetCreator<MORVCurrencyCreator>(template.m_associatedCurrency) is not { } creator
                || creator.GetTemplate(Session.Loader) is not CurrencyTemplate currency)
                continue;
            if (currency.CreateDisplayInfo(0, BalanceDisplayType.Default) is { } info)
                displayInfos.Add(info);
            modifications.Add(new(ModificationType.Update, new(combatantTID, InventoryHelpers.BAD_INVENTORY_GUID_STR, null)));
        }
        SummoningRevealUI.OpenUI(displayInfos, modifications);
        return true;
    }
}
