namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_summoningUITID;
    [TemplateIDField(Required = true)] private readonly int m_summoningTeaserUITID;
    [TemplateIDField(Required = true)] private readonly int m_summoningScrollRenderUITID;
    [TemplateIDField(Required = true)] private readonly int m_summoningRevealUITID;
    [TemplateIDField(Required = true)] private readonly int m_summoningSummaryUITID;
    [TemplateIDField(Required = true)] private readonly int m_summoningHistoryUITID;

    public int SummoningUITID => m_summoningUITID;
    public int SummoningTeaserUITID => m_summoningTeaserUITID;
    public int SummoningScrollRenderUITID => m_summoningScrollRenderUITID;
    public int SummoningRevealUITID => m_summoningRevealUITID;
    public int SummoningSummaryUITID => m_summoningSummaryUITID;
    public int SummoningHistoryUITID => m_summoningHistoryUITID;
}
