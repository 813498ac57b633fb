namespace AV.Q4.Client.Signals;

/// <summary>The player is about to leave.</summary>
public readonly record struct BeforeLocationUnload;

/// <summary>Right after <see cref="BeforeLocationUnload"/>, for what others still needed then.</summary>
public readonly record struct LateBeforeLocationUnload;

/// <summary>The scene is there and the game state knows the place, but nothing in it is set up.</summary>
public readonly record struct BeforeLocationInitialized(LocationConfig locationConfig);

/// <summary>Everything is set up; only the player still stands where he stood before.</summary>
public readonly record struct LocationInitialized(LocationConfig locationConfig);
