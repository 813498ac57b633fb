using AV.Q4.Client.Core.Animation.AnimatorStateBehaviours;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Quarry.Client.Tests.Animation;

/// <summary>The authored animators, driven by the parameters that the game's code sets.</summary>
public class CharacterAnimatorTests
{
    private const float Frame = 1 / 60f;

    private readonly List<string> m_complaints = [];

    public CharacterAnimatorTests()
    {
        EngineParts.Start();
        ClassRegistry.Add(typeof(AnimatorStateBehaviourHandler).Assembly);
        EngineLog.Sink = line =>
        {
            if (line.Type != LogType.Log) m_complaints.Add(line.Message);
        };
        Assets.AddFolder(Application.ContentPath);
    }

    private static Animator Make(string figure, string controller)
    {
        var animator = Assets.Load<SceneObject>("Figures/" + figure)!.Clone().AddComponent<Animator>();
        animator.Controller = new OverrideController(Assets.Load<ControllerAsset>("Animators/" + controller)!);
        return animator;
    }

    private static void Run(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds / Frame); i++) GameLoop.RunFrame(Frame);
    }

    private static bool Is(Animator animator, int layer, string tag) => animator.CurrentState(layer).TagHash == Animator.Hash(tag);

    [Theory]
    [InlineData("Human", "Player", 6, 2)]
    [InlineData("Human", "PlayerClub", 6, 2)]
    [InlineData("Human", "PlayerPistol", 6, 2)]
    [InlineData("Human", "PlayerRifle", 6, 2)]
    [InlineData("Human", "PlayerShotgun", 6, 2)]
    [InlineData("Sleeper", "Enemy", 5, 1)]
    [InlineData("Hauler", "Brute", 5, 1)]
    public void Every_fighter_attacks_uses_abilities_and_dies(string figure, string controller, int layers, int combat)
    {
        var animator = Make(figure, controller);
        Assert.Equal(layers, animator.LayerCount);
        animator.SetBool("IsCombat", true);
        Run(0.4f);
        Assert.True(Is(animator, combat, "combat"));

        animator.SetInt("AttackIndex", 1);
        animator.Play("Attack.Entry");
        Run(0.15f);
        Assert.True(animator.GetBool("IsPlayingAttack"));
        Assert.Equal(Animator.Hash("Combat Full Body Layer.Attack.Attack2"), animator.CurrentState(combat).PathHash);
        Run(2);
        Assert.False(animator.GetBool("IsPlayingAttack"));

        // A trigger left over from before must not end the ability.
        animator.SetTrigger("UsePreparingAbility");
        animator.SetBool("IsPreparingAbility", true);
        animator.Play("Abilities.Entry");
        Run(0.5f);
        Assert.True(Is(animator, combat, "ability_prepare"));
        Run(1.2f);
        Assert.True(Is(animator, combat, "ability_idle"));
        animator.SetTrigger("UsePreparingAbility");
        Run(0.3f);
        Assert.True(Is(animator, combat, "ability_use"));
        Run(1.5f);
        Assert.True(Is(animator, combat, "combat"));

        animator.SetTrigger("Death");
        Run(3);
        Assert.True(Is(animator, 2, "death"));
        Assert.InRange(animator.Object.FindDescendant("head")!.Transform.Position.Y, 0, 0.6f);
        animator.SetTrigger("Reset");
        Run(0.5f);
        Assert.False(Is(animator, 2, "death"));
        Assert.Empty(m_complaints);
    }

    [Fact]
    public void An_interaction_loops_until_it_is_stopped_and_can_do_without_an_exit()
    {
        var animator = Make("Human", "Player");
        var clips = (OverrideController)animator.Controller!;
        foreach (var part in (string[])["Enter", "Loop", "Exit"]) clips["Interaction" + part] = Assets.Load<AnimationClip>("Clips/Human/Search" + part);
        foreach (var hasExit in (bool[])[true, false])
        {
            animator.SetBool("HasInteractionExit", hasExit);
            animator.SetTrigger("StartInteraction");
            Run(3);
            Assert.Equal(Animator.Hash("Actions Layer.Interaction.InteractionLoop"), animator.CurrentState(1).PathHash);
            animator.SetTrigger("StopInteraction");
            Run(0.25f);
            Assert.Equal(hasExit, Is(animator, 1, "interaction"));
            Run(0.5f);
            Assert.False(Is(animator, 1, "interaction"));
        }
        Assert.Empty(m_complaints);
    }

    [Fact]
    public void A_hit_is_flinched_at_once_and_then_forgotten()
    {
        var animator = Make("Human", "Player");
        Run(0.2f);
        var head = animator.Object.FindDescendant("head")!.Transform;
        var before = head.Position.Z;
        animator.SetFloat("DamageVelocityY", -1);
        animator.SetBool("IsDamaged", true);
        Run(0.12f);
        Assert.True(head.Position.Z < before - 0.03f);
        Assert.False(animator.GetBool("IsDamaged"));
        Run(0.6f);
        Assert.Equal(before, head.Position.Z, 0.02f);
    }

    [Fact]
    public void Whoever_is_killed_while_he_explodes_falls_afterwards()
    {
        var animator = Make("Keg", "Enemy");
        var head = animator.Object.FindDescendant("head")!.Transform;
        animator.SetBool("CanExitAbilityState", false);
        animator.Play("Abilities.Entry");
        Run(0.3f);
        animator.SetTrigger("Death");
        Run(2);
        Assert.True(head.Position.Y > 0.8f);
        animator.SetBool("CanExitAbilityState", true);
        Run(1);
        Assert.InRange(head.Position.Y, 0, 0.6f);
    }

    [Fact]
    public void A_corpse_lies_still_until_it_rises()
    {
        var animator = Make("Sleeper", "Enemy");
        animator.SetTrigger("MimicCorpse");
        Run(1);
        var head = animator.Object.FindDescendant("head")!.Transform;
        Assert.InRange(head.Position.Y, 0, 0.4f);
        animator.SetTrigger("Insurrection");
        Run(3);
        Assert.InRange(head.Position.Y, 1.2f, 1.8f);
        Assert.Empty(m_complaints);
    }

    [Theory]
    [InlineData("Human", "Human/Walk", 1.5f)]
    [InlineData("Human", "Human/Run", 4.5f)]
    [InlineData("Human", "Human/Crouch", 1.3f)]
    [InlineData("Sleeper", "Walker/Walk", 0.8f)]
    [InlineData("Sleeper", "Walker/Run", 3.4f)]
    [InlineData("Hauler", "Brute/Walk", 1.1f)]
    [InlineData("Hauler", "Brute/Run", 3.6f)]
    public void A_standing_foot_stays_where_it_is_while_the_figure_moves_on(string body, string address, float speed)
    {
        var figure = Assets.Load<SceneObject>("Figures/" + body)!.Clone();
        var player = figure.AddComponent<ClipPlayer>();
        player.Play(Assets.Load<AnimationClip>("Clips/" + address)!);
        var toe = figure.FindDescendant("toeL")!.Transform;
        GameLoop.RunFrame(0);
        var (last, moved, frames) = (toe.Position, 0f, 0);
        var lowest = Enumerable.Range(0, 90).Min(_ =>
        {
            Step();
            return toe.Position.Y;
        });
        last = toe.Position;
        for (var i = 0; i < 90; i++)
        {
            Step();
            // The foot must stand still for as long as its ball is on the ground.
            if (toe.Position.Y < lowest + 0.006f && last.Y < lowest + 0.006f)
            {
                moved += MathF.Abs(toe.Position.Z - last.Z);
                frames++;
            }
            last = toe.Position;
        }
        Assert.InRange(frames, 5, 80);
        Assert.True(moved / frames < speed * Frame * 0.12f, $"slides {moved / frames / Frame:0.00} units a second");

        void Step()
        {
            figure.Transform.Position += figure.Transform.Forward * speed * Frame;
            GameLoop.RunFrame(Frame);
        }
    }
}
