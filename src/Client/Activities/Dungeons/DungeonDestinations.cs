namespace MORV.Client;

/// <summary>Opens the list of dungeons of one kind, and on top of it the requested dungeon.</summary>
internal abstract class DungeonDestination<TKind> : IHomeDestination where TKind : DungeonTypeData
{
    public void Open(HomePhaseDestinationInfo info)
    {
        var dungeons = Session.DungeonSettings.GetAllDungeonsByType<TKind>(Session.Loader);
        if (dungeons.FirstOrDefault() is not { Type: { } kind })
            return;
        if (!kind.IsUnlocked(Session))
        {
            MessageBox.OK(kind.GetDungeonTypeLockedText(Session.LocSettings));
            return;
        }

        var screens = OnScreen.Of<IDungeonKindOnScreen>(kind);
        screens?.OpenUI();

        // Players who haven't finished the tutorial about these dungeons stay at the list.
        if (screens?.HasCompletedTutorial() == true)
            UIManager.Instance.GetUI<HomeUI>()?.OpenTargetDungeon(info.TargetTID);
        HomePhase.OpenRelatedStore(info);
    }
}

[Opens(HomePhase.Destination.RotatingDungeon)]
internal sealed class RotatingDungeonDestination : DungeonDestination<RotatingDungeonData>;
