namespace MORV.Client;

/// <summary>One passive of a hero, in full.</summary>
public sealed class PassiveTalentInspectorUI : Component
{
    private readonly TalentEntry m_talentEntry = null!;

    public static PassiveTalentInspectorUI? OpenUI(TalentEntry.EntryInitData? talent)
    {
        if (talent is null
            || UIManager.OpenTracked<PassiveTalentInspectorUI>(MORVUISettings.Instance.m_passiveTalentInspectorUITID) is not { } screen)
            return null;
        screen.m_talentEntry.Initialize(talent, unlockInProgress: false);
        return screen;
    }

    public void CloseUI() => UIManager.CloseUI(this);
}
