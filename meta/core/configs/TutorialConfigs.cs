using Ambervale.Lodestar.Services.ScreenService;

namespace Ambervale.Lodestar.DataModel.Configs;

public sealed class TutorialConfig
{
    public string id = "";
    public List<TutorialStep> steps = [];
    public int order;
    public bool selfStart;
    public List<string> requiredTutorIds = [];
    public List<string> skipIfAnyFinished = [];
    public List<string> requiredTutors = [];
}

public sealed class TutorialStep
{
    public string id = "";
    public bool? start;
    public bool? finish;
    public Dictionary<string, TutorialStepAction> actions = [];
}

/// <summary>Where an action leads, and whether device or server decides.</summary>
public sealed class TutorialStepAction
{
    public string nextStep = "";
    public string resolver = "";
}

public sealed class TutorialConfigUI
{
    public string id = "";
    public List<TutorialStepUI> steps = [];
}

public sealed class TutorialStepUI
{
    public string id = "";
    public string name = "";
    public Controllers controller;
    public Windows screen;
    public string num = "";
    public List<TutorialStepModifier> stepModifiers = [];
    public TutorialStepBubble? bubble;
}

public enum TutorialStepModifier
{
    NONE = 0,
    FADE = 1,
    BUBBLE = 2,
    SELF_ACTION = 3,
}

/// <summary>What the guide says.</summary>
public sealed class TutorialStepBubble
{
    public string localeId = "";
    public int startAnimNumber;
    public float characterAnimDelay;
}
