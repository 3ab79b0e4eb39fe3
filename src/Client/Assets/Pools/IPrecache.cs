/// <summary>A component that gets ready what it will need, when its layout is loaded ahead.</summary>
public interface IPrecache
{
    void OnPrecache(bool async);
}
