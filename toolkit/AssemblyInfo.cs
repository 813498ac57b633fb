[assembly: System.Runtime.CompilerServices.InternalsVisibleTo("Quarry.Toolkit.Tests")]
