namespace MORV.Tests;

/// <summary>A screen with sample data, for <c>./test shots</c>. The picture has the name of the class, without "Shot".</summary>
public interface IShot
{
    /// <summary>False if only the picture matters. The rules that hold for every screen then don't apply.</summary>
    bool IsMetInPlay => true;

    /// <summary>Opens the screen and runs frames until it looks as it should be drawn.</summary>
    void Show(GameRig game);
}
