using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.TutorialViews;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using Quarry.Meta.Tests.Core;
using Quarry.Meta.Tests.ViewModels;

namespace Quarry.Meta.Tests.Screens;

/// <summary>What screens do for the step of a tutorial.</summary>
public sealed class TutorialTargetTests : IDisposable
{
    private readonly HubSession m_hub = new("newPlayer");

    public TutorialTargetTests()
    {
        EngineParts.Start();
        ClassRegistry.Add(typeof(TutorialScrollMover).Assembly);
        ServiceLocator.Reset();
        ServiceLocator.InstantiateServiceLocator(() => ServiceLocator.instance!.Register(new TutorialViewModel(m_hub.Model, m_hub.Queue, m_hub.Factory, new NoConfigs(), m_hub, m_hub, m_hub)));
        GameLoop.RunFrame(0.02f);
        m_hub.Model.currentTutorial.Value = "merge_tutor";
        m_hub.Model.tutorialsSteps["merge_tutor"].Value = "merge";
        var scene = new SceneReader("Lesson") { Report = e => throw e }.ReadScene("""
            <scene name="Lesson">
              <object name="Screen" rect="fill">
                <Canvas/>
                <object name="List" id="list" rect="center middle 200 200">
                  <ScrollView content="#content"/>
                  <TutorialScrollMover scrollRect="#list" tutorialId="merge_tutor"><tutorObjects><item rectTransform="#last" tutorialSteps="merge"/></tutorObjects></TutorialScrollMover>
                  <object name="Content" id="content" rect="fill top 0 1000"><object name="Last" id="last" rect="center bottom 100 100"/></object>
                </object>
                <object name="Blocked" id="blocked" rect="left top 50 50">
                  <Button interactable="no"/>
                  <TutorialBlockedButtonSmart button="#blocked"><affectedTutorials><item tutorId="merge_tutor" whiteList="merge_screen_bubble"/></affectedTutorials></TutorialBlockedButtonSmart>
                </object>
                <object name="Plain" id="plain" rect="left top 50 50"><Button/><TutorialBlockedButton button="#plain" affectedTutorials="merge_tutor" whiteList="merge_screen_bubble"/></object>
                <object name="Switch"><TutorialObjectSwitcher tutorialId="merge_tutor"><stepsData><item tutorialStepId="merge" obj="#arrow"/></stepsData></TutorialObjectSwitcher><object name="Arrow" id="arrow" active="no"/></object>
                <object name="Marked" rect="left top 50 50"><TutorialMaskMarker tutorialId="merge_tutor" stepId="merge" reverseMaskSrc="#gap"/></object>
                <object name="Gap" id="gap" rect="left top 50 50" active="no"><TutorialMaskFollower/></object>
                <object name="Closed" active="no"><TutorialFadeView fadeObj="#shade" masksHolder="#shade"/><object name="Shade" id="shade" rect="fill"/></object>
              </object>
            </scene>
            """);
        Scenes.Replace(scene.Name, scene.Roots);
        GameLoop.RunFrame(0.02f);
    }

    public void Dispose()
    {
        ServiceLocator.Reset();
        m_hub.Dispose();
    }

    [Fact]
    public void A_step_shows_its_things_and_closes_what_leads_away()
    {
        var list = Scenes.Find<ScrollView>()!;
        var (plain, smart) = (Scenes.Find<TutorialBlockedButton>()!.GetComponent<Button>()!, Scenes.Find<TutorialBlockedButtonSmart>()!.GetComponent<Button>()!);
        var arrow = Scenes.Find<TutorialObjectSwitcher>()!.Transform.Children[0].Object;
        Assert.Equal((false, 0f, false, true), (list.Vertical, list.NormalizedPosition.Y, plain.Interactable, arrow.ActiveSelf));

        m_hub.Model.tutorialsSteps["merge_tutor"].Value = "merge_screen_bubble";
        Assert.Equal((true, true, false), (list.Vertical, plain.Interactable, arrow.ActiveSelf));
        // This button was closed before the tutorial began, so it stays closed after it.
        Assert.False(smart.Interactable);
    }

    [Fact]
    public void A_step_that_comes_while_the_hub_is_closed_has_its_gap_in_the_shade_all_the_same() =>
        Assert.Single(Scenes.FindAll<TutorialFadeView>(includeInactive: true).Single().masksHolder.Children);
}
