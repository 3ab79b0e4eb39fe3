namespace MORV.Client;

/// <summary>Creates the visual that an off-screen rig shows, and destroys it again.</summary>
public interface IVisualHolder
{
    AppearanceVisual? CreateVisual(AppearanceVisualOffscreenRenderer parent, CullMask cullMask, SceneObject anchor);

    void DestroyVisual();

    void SetTrigger(string trigger);

    void SetTrigger(SerializedAnimationTrigger trigger);

    void SetInteger(string integerName, int value);

    IntVector2 GetTextureSize();

    void UpdateTextureSize(int width, int height);
}
