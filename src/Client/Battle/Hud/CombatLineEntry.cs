namespace MORV.Client;

/// <summary>One fighter in the order of turns. A click tells all about it.</summary>
public sealed class CombatLineEntry : Component
{
    private readonly Image m_portrait = null!;

    private CombatantInstance? m_fighter;

    public void Initialize(CombatantInstance fighter) => m_portrait.ShowPortraitOf(m_fighter = fighter);

    private void OnClicked() => InCombatCharacterInspectorUI.OpenUI(m_fighter!);
}
