namespace MORV.Client;

// The tutorials that explain the guild and its ziggurat. They point at things that stand on the table.
public sealed partial class GuildUI
{
    private readonly int m_guildTutorialTID, m_zigguratTutorialTID;

    /// <summary>Nothing is seen of them: they lie over the portals, for a tutorial to point at.</summary>
    private readonly SceneObject m_zigguratInvisibleObject = null!, m_guildBossInvisibleObject = null!;

    private readonly SceneObject m_zigguratTutorialButton = null!;

    public enum PortalType { Ziggurat, GuildBoss, Right }

    public bool HasCompletedGuildTutorial => GetGuildTutorialTID() == tid.NULL;

    private static ITutorialService? Tutorials => CoreManagers.FindManager<ITutorialService>();
    private static bool IsZigguratActive => CoreManagers.FindManager<IGuildEvents>() is { HasZiggurat: true, IsZigguratActive: true };

    /// <returns>0: there is none, or the player has been through it.</returns>
    public int GetGuildTutorialTID() => PendingOrNone(m_guildTutorialTID);

    /// <inheritdoc cref="GetGuildTutorialTID"/>
    public int GetZigguratTutorialTID() => PendingOrNone(m_zigguratTutorialTID);

    private static int PendingOrNone(int tutorialTID) =>
        tutorialTID != tid.NULL && Tutorials is { } tutorials && !tutorials.IsTutorialCompleteByTID(tutorialTID) ? tutorialTID : tid.NULL;

    private void PrepareTutorials()
    {
        var (guild, ziggurat) = (GetGuildTutorialTID(), GetZigguratTutorialTID());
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

    /// <summary>The grounds may not be there yet. The camera stands still, so once is enough.</summary>
    private IEnumerator AdjustTutorialObjectCR(TutorialObject target)
    {
        while (m_mapDisplay?.GuildLandingMapAppearance is null)
            yield return Wait.Frame;
        var (map, box) = (m_mapDisplay.GuildLandingMapAppearance, Owner.Box);
        target.TargetObject.Box?.AnchoredPosition = target.PortalType switch
        {
            PortalType.Ziggurat => map.GetZigguratPortalScreenLocation(box),
            PortalType.GuildBoss => map.GetGuildBossPortalScreenLocation(box),
            _ => map.GetRightPortalScreenLocation(box),
        };
        if (target.TargetObject == m_zigguratTutorialButton)
            map.CoverZiggurat(m_zigguratTutorialButton);
    }

    /// <summary>It leads where the ziggurat itself does: the run may have ended while the button lay over it.</summary>
    private void OnZigguratTutorialClicked()
    {
        m_zigguratTutorialButton.IsActive = false;
        m_mapDisplay?.OpenZiggurat();
    }

    public sealed record TutorialObject(SceneObject TargetObject, PortalType PortalType);
}
