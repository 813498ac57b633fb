namespace Ambervale.Lodestar.Constants;

/// <summary>Names by which the hub's content is packed and found.</summary>
public static class AddressableData
{
    /// <summary>Written into links; the domain that answered takes its place.</summary>
    public const string DEFAULT_MEDIA_DOMAIN = "media.quarry.test";

    public const string ASSETS_SUFFIX = "_meta";
    public const string CATALOG_NAME = "metaCatalog.json";
    public const string META_SCENE_OBJECTS_LINKER = "MetaSceneObjectLinker.prefab";

    /// <summary>What the windows and the 3D scene need to be there at all.</summary>
    public const string PRE_INIT_LABEL = "__meta__pre_init";
    public const string UI_LABEL = "__meta__ui";
    public const string REMOTE_LABEL = "__meta__remote";
    public const string SOUND_LABEL = "__meta__sounds";
    public const string MUSIC_LABEL = "__meta__music";

    /// <summary>New players wait only for this; the rest follows while they look around, most urgent first.</summary>
    public const string FIRST_LOAD_CRITICAL_LABEL = "__meta__first_load_critical";

    public static readonly IReadOnlyList<string> FIRST_LOAD_LABELS_SORTED =
    [
        "__meta__first_load_prior_0", "__meta__first_load_prior_1", "__meta__first_load_prior_2", "__meta__first_load_prior_3",
        "__meta__first_load_prior_4", "__meta__first_load_prior_5", "__meta__first_load_prior_last",
    ];
}
