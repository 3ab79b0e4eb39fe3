/// <summary>A component that prepares what it will need when its layout is preloaded.</summary>
public interface IPrecache
{
    void OnPrecache(bool async);
}
