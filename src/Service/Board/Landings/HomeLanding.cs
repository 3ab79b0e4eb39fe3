namespace MORV.Service;

internal sealed class HomeLanding(BoardVisit visit, HomeTileFunction home) : TileLanding<HomeTileFunction>(visit, home)
{
    public override TurnState Land()
    {
        var settings = Visit.Session.BoardSettings;
        Stash.AddXP(Visit, settings.HomeTileStashXPAdded);
        if (settings.HomeTileSKUAdded is { } thrownBack)
            Visit.Grant([thrownBack], AccountingHelpers.HOME_TILE_COLLECT);
        return new LandOnHomeTileState();
    }
}
