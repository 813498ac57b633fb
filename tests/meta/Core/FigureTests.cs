using Ambervale.Lodestar.Animation;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Quarry.Meta.Tests.Core;

public class FigureTests
{
    public FigureTests()
    {
        GameLoop.Reset();
        AnimatedComponent.Register();
        ClassRegistry.Add(typeof(AVBlinkTimer).Assembly);
    }

    [Fact]
    public void A_figure_blinks_once_after_its_pause_and_again_when_the_state_comes_back()
    {
        var animator = Play("""
            floats="Offset" triggers="Blink; Back">
              <layers>
                <AnimationLayer name="Base">
                  <states>
                    <MotionState name="Open">
                      <ways><StateTransition to="Closed" when="Blink"/></ways>
                      <behaviours><AVBlinkTimer minMaxTime="0.5 0.5" triggerName="Blink"/><AVMetaRandomCycleOffset offsetID="Offset"/></behaviours>
                    </MotionState>
                    <MotionState name="Closed"><ways><StateTransition to="Open" when="Back"/></ways></MotionState>
                  </states>
                </AnimationLayer>
              </layers>
            """);

        for (var round = 0; round < 2; round++)
        {
            Run(0.4f);
            Assert.True(IsIn(animator, "Open"));
            Run(0.2f);
            Assert.True(IsIn(animator, "Closed"));
            animator.SetTrigger("Back");
            Run(0.05f);
        }
        Assert.InRange(animator.GetFloat("Offset"), float.Epsilon, 1);
    }

    private static Animator Play(string controller)
    {
        var figure = new SceneObject("Figure");
        figure.SetActive(false);
        var animator = figure.AddComponent<Animator>();
        animator.Controller = (ControllerAsset)new SceneReader("Test").ReadData($"<AnimatorController {controller}</AnimatorController>", typeof(AnimatorController));
        figure.SetActive(true);
        return animator;
    }

    private static void Run(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.01f) GameLoop.RunFrame(0.01f);
    }

    private static bool IsIn(Animator animator, string state) => animator.CurrentState(0).PathHash == Animator.Hash("Base." + state);
}
