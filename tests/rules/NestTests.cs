/*
 * Asks one nest for an enemy every half second of game time and notes who came and when. During
 * the run it checks kind and order; afterwards it checks the number that came and the pauses
 * between them.
 */
using System.Numerics;
using AV.Q4.Shared;
using AV.Q4.Shared.Hive;

namespace Quarry.Rules.Tests;

public class NestTests
{
    private const int Pit = 4;
    private const int Nest = 51;

    /// <summary>
    /// The nest runs for two minutes. In the first half minute nobody dies; after that, every enemy dies three seconds after it
    /// came out.
    /// </summary>
    [Fact]
    public void A_nest_sends_group_after_group_with_its_pauses_until_it_is_empty()
    {
        using var game = new RulesGame();
        game.Api.SetLastVisitedLocation(2, Pit);
        game.State.GetLocationState()!.TryGetHiveState(Nest, out Hive? hive);
        // All enemies of one cycle, in the order in which they come.
        var whole = hive!.groups.SelectMany((g, i) => g.characters.SelectMany(c => Enumerable.Repeat((Group: i, Kind: c), c.count))).ToList();
        // The length of came also tells which enemy of the cycle is due next.
        var (alive, came) = (new List<(CharacterState Who, int Group, double Since)>(), new List<(int Group, double Time)>());
        for (var time = 0.0; time < 120; time += 0.5)
        {
            // Deaths come before the request, so the nest sees them in the same step. An enemy out
            // since 40 falls at 43; at 30 all those out for three seconds fall together.
            foreach (var old in alive.Where(a => time >= 30 && time - a.Since >= 3)) old.Who.health = 0;
            alive.RemoveAll(a => a.Who.health == 0);
            if (game.Api.TryCreateHiveEnemy(Nest, Vector3.Zero, 0, out var id, out var address))
            {
                game.State.GetLocationState()!.TryGetCharacterState(id, out CharacterState? state);
                // A looped nest starts over: with 12 in a cycle, the 13th is compared with the
                // first.
                var (group, kind) = whole[came.Count % whole.Count];
                Assert.Equal((kind.address, kind.characterStateTemplate.configId), (address, state!.configId));
                alive.Add((state, group, time));
                came.Add((group, time));
                // The next group may not come while one of the last still lives.
                Assert.Single(alive.Select(a => a.Group).Distinct());
            }
            game.Pass(TimeSpan.FromSeconds(0.5));
        }

        if (hive.isLooped) Assert.True(came.Count > whole.Count, $"only {came.Count} came");
        else Assert.Equal((whole.Count, HiveInteractionStateType.CLEARED), (came.Count, hive.currentStateType));
        foreach (var (last, next) in came.Zip(came.Skip(1)))
        {
            // Within a group the delay of its first kind counts, at a change that of the new
            // group. With a delay of 2, arrivals at 10 and 12 pass, 11.5 fails.
            var pause = next.Group == last.Group ? hive.groups[next.Group].characters[0].delay : hive.groups[next.Group].delay;
            Assert.True(next.Time - last.Time >= pause, $"group {next.Group} came {next.Time - last.Time} s after group {last.Group}");
        }
    }
}
