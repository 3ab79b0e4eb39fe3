using System.Reflection;

namespace MORV.Tests;

/// <summary>
/// Each text and picture that a component fills is part of some layout. Otherwise its code would run, but no player would ever see the
/// result.
/// </summary>
internal sealed class TextsAndPicturesHaveElements : IContentRule
{
    private const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly HashSet<string> sm_leftOut =
    [
        // The code finds these by itself.
        "AppearanceVisualOffscreenRenderer.m_poseImage", "LimitTMPCharactersPerLine.m_text",

        // These are only ever hidden.
        "RuneSetInfoEntry.m_difficultyText", "ZigguratParticipantEntry.m_rankText",

        // Another element beside these says the same.
        "AugmentAppearanceVisualPanel.m_activeDescriptionText", "GoalsRewardEntry.m_iconCompleted", "MeterBase`1.m_meterFullText",

        // Only boxes with heroes have stars, and those are shown as LootBoxEntryVisual.
        "AppearanceVisualPanel.m_starsAmountText", "AppearanceVisualPanel.m_starsMinMaxAmountText",
    ];

    public void Check(ContentLibrary content, ContentReport report)
    {
        var filled = new HashSet<string>();
        var empty = new HashSet<string>();
        foreach (var layout in LayoutsAreValid.Paths(content).Select(Engine.Content.Load<SceneObject>).OfType<SceneObject>())
        {
            foreach (var component in layout.All<Component>(inactiveToo: true))
            {
                for (var level = component.GetType(); level.Assembly == typeof(ClientStart).Assembly; level = level.BaseType!)
                {
                    foreach (var field in level.GetFields(OWN).Where(field => field.FieldType.IsAssignableTo(typeof(Graphic))))
                        (field.GetValue(component) is null ? empty : filled).Add($"{level.Name}.{field.Name}");
                }
            }
        }
        foreach (var field in empty.Except(filled).Except(sm_leftOut))
            report.Error("screens", $"no layout has {field}");
    }
}
