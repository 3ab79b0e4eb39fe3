namespace MORV.Client;

/// <summary>Marks the interface of a manager that <see cref="CoreManagers"/> finds.</summary>
public interface ICoreManager;
