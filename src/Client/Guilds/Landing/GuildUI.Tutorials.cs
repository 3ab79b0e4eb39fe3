namespace MORV.Client;

// The tutorials that explain the guild and its ziggurat. They point at objects on the table.
public sealed partial class GuildUI
{
    [FromLayout] private readonly int m_guildTutorialTID, m_zigguratTutorialTID;

    /// <summary>Invisible widgets over the portals, so that a tutorial has something to point at.</summary>
    [FromLayout] private readonly SceneObject m_zigguratInvisibleObject = null!, m_guildBossInvisibleObject = null!;

    [FromLayout] private readonly SceneObject m_zigguratTutorialButton = null!;

    public enum PortalType { Ziggurat, GuildBoss, Right }

    public bool HasCompletedGuildTutorial => GetGuildTutorialTID() == tid.NULL;

    private static ITutorialService? Tutorials => CoreManagers.FindManager<ITutorialService>();
    private static bool IsZigguratActive => CoreManagers.FindManager<IGuildEvents>() is { HasZiggurat: true, IsZigguratActive: true };

    /// <returns>0 if there is none, or the player has completed it.</returns>
    public int GetGuildTutorialTID() => PendingOrNone(m_guildTutorialTID);

    /// <inheritdoc cref="GetGuildTutorialTID"/>
    public int GetZigguratTutorialTID() => PendingOrNone(m_zigguratTutorialTID);

    private static int PendingOrNone(int tutorialTID) =>
        tutorialTID != tid.NULL && Tutorials is { } tutorials && !tutorials.IsTutorialCompleteByTID(tutorialTID) ? tutorialTID : tid.NULL;

    private void PrepareTutorials()
    {
        var guild = GetGuildTutorialTID();
        var ziggurat = GetZigguratTutorialTID();
        m_zigguratInvisibleObject.IsActive = m_guildBossInvisibleObject.IsActive = guild != tid.NULL;
        m_zigguratTutorialButton.IsActive = ziggurat != tid.NULL && IsZigguratActive;
        if (guild != tid.NULL)
        {
            Tutorials!.QueueTutorial(guild);
            AdjustTutorialObjects(new(m_zigguratInvisibleObject, PortalType.Ziggurat), new(m_guildBossInvisibleObject, PortalType.GuildBoss));
        }
        if (ziggurat != tid.NULL)
        {
            Tutorials!.QueueTutorial(ziggurat);
            AdjustTutorialObjects(new TutorialObject(m_zigguratTutorialButton, PortalType.Ziggurat));
        }
    }

    private void AbortTutorials()
    {
        foreach (var tutorialTID in (int[])[GetGuildTutorialTID(), GetZigguratTutorialTID()])
        {
            if (tutorialTID != tid.NULL)
                Tutorials!.AbortTutorial(tutorialTID);
        }
    }

    private void AdjustTutorialObjects(params List<TutorialObject> targets) => targets.ForEach(target => StartRoutine(AdjustTutorialObjectCR(target)));

    /// <summary>Places a widget over its portal, as soon as the map is there. The camera doesn't move, so once is enough.</summary>
    private IEnumerator AdjustTutorialObjectCR(TutorialObject target)
    {
        while (m_mapDisplay?.GuildLandingMapAppearance is null)
            yield return Wait.Frame;
        var map = m_mapDisplay.GuildLandingMapAppearance;
        var box = Owner.Box;
        target.TargetObject.Box?.AnchoredPosition = target.PortalType switch
        {
            PortalType.Ziggurat => map.GetZigguratPortalScreenLocation(box),
            PortalType.GuildBoss => map.GetGuildBossPortalScreenLocation(box),
            _ => map.GetRightPortalScreenLocation(box),
        };
        if (target.TargetObject == m_zigguratTutorialButton)
            map.CoverZiggurat(m_zigguratTutorialButton);
    }

    /// <summary>Does the same as a click on the ziggurat, because the run may have ended while the button was shown.</summary>
    [FromLayout]
    private void OnZigguratTutorialClicked()
    {
        m_zigguratTutorialButton.IsActive = false;
        m_mapDisplay?.OpenZiggurat();
    }

    public sealed record TutorialObject(SceneObject TargetObject, PortalType PortalType);
}
