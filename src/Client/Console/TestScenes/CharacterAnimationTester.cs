namespace MORV.Client;

/// <summary>The settings of a developer scene that shows the animations of one figure, in combat and on a screen.</summary>
public sealed class CharacterAnimationTester : Component
{
    [PublicAPI] public const int LEVEL_CHARGE_UP_1 = 59, LEVEL_CHARGE_UP_2 = 99;

    [FromLayout, TemplateIDField(Label = "Combatant Appearance Visual", Tooltip = "3D appearance for this combatant in Combat")]
    public readonly int m_combatVisualTID;

    [FromLayout, TemplateIDField(Label = "UI Appearance Visual", Tooltip = "3D appearance for this combatant")]
    public readonly int m_uiVisualTID;

    [FromLayout, TemplateIDField(Label = "Offscreen Renderer",
        Tooltip = "The Offscreen Renderer that you want to use for this combatant in the UI / Library view")]
    public readonly int m_uiOffscreenRendererTID;

    [FromLayout] public readonly SceneObject? m_combatCamera, m_uiCamera, m_combatBossCamera;
    [FromLayout] public readonly UICanvas? m_uiCanvas;
    [FromLayout] public readonly CharacterLibraryUI? m_characterLibrary;

    public enum CombatVisual { Combatant, GuildBoss }
}
